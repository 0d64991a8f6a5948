#pragma once

namespace Zorvan {

class BehaviourTree;
class ZombieController;

// What a zombie wants, in this order: to strike whom it can reach, to give up whom it can't, to
// chase whom it sees, and to shuffle along its route. Every other thing that it does makes it
// tired.
void BuildZombieMind(ZombieController& zombie, BehaviourTree& tree);

}  // namespace Zorvan
