// What happens in the pavilion's rooms: the questions along the line, and who says what.
#include "studio/places/expo/PavilionGame.h"

#include <vector>

namespace Zorvan::Studio::Expo {
namespace {

// In both languages.
struct Words {
  // A line break is written as \\n in these texts, so the scene gets a backslash and an n, and the
  // attribute stays on one line.
  const char* Japanese;
  const char* English;
};

// The space in front lets calls be chained behind a component's name. Nothing is escaped, so the
// text must hold no double quote.
std::string Quoted(const char* name, const char* text) {
  return std::string(" ") + name + "=\"" + text + "\"";
}

// Makes an object of its own at the top level, which others refer to by name: the toolbox has
// controlledView=toolboxNote, the worker workerNote.
std::string Note(const std::string& name, Words words) {
  return "object " + name + "\n  LocalizedTextView" + Quoted("japanese", words.Japanese) +
         Quoted("english", words.English) + "\n";
}

// Of a thing that can be tapped; `box` is its collider.
std::string Tappable(const std::string& marker, const char* box) {
  // The text ends with the node still open, so whatever a caller appends with an indent of two
  // spaces becomes part of it. The _1 fits markers that are set once; the managers' lines use the
  // same names, such as toolbox_1.
  return "node " + marker + "_1\n  BoxCollider " + box + " trigger=true\n  Outline enabled=false\n";
}

// --- The platform.

struct Fault {
  // Stem of two models: "joint" leads to pavilion/joint_pre.glb and pavilion/joint_post.glb, so a
  // new fault needs both.
  const char* Thing;
  const char* Box;
  Words Question, First, Second;
  // Counts from 1, as the choices do: 1 means First is correct, 2 means Second. It is written out
  // as correctButton without a check.
  int Right;
};

// The order has to match that of the keyItem marks in MarkPlatform, for the place in the list
// gives the number. "button" is the fifth and becomes keyItem_5, and the fifth mark is the one on
// a pillar.
const Fault Faults[] = {
    {"joint",
     "center=0,0.2,0 size=2,1,1.4",
     {"つぎ目のボルトが、1本ゆるんでいる！\\nところで、つぎ目にすき間があるのはなぜ？",
      "A bolt in the rail's joint is loose!\\nBy the way: why is there a gap at all?"},
     {"夏にレールがのびるから", "Rails grow in summer"},
     {"ガタンゴトンと鳴らすため", "For the clickety-clack"},
     1},
    {"crack",
     "center=0,0.2,0 size=2,1,1.4",
     {"レールの上に、いなずまのようなひび！\\n目に見えないひびは、何でさがす？",
      "A crack like lightning runs over the rail!\\nHow does one find those that nobody sees?"},
     {"大きな虫めがね", "With a big magnifying glass"},
     {"耳に聞こえない音のこだま", "By the echo of silent sound"},
     2},
    {"sleeper",
     "center=0,0.2,0 size=1,1,2.4",
     {"まくらぎから、きのこが生えている！\\nまくらぎの大切な仕事は？",
      "Mushrooms grow on this sleeper!\\nWhat is a sleeper's most important job?"},
     {"レールのはばを、いつも同じに保つ", "It keeps the rails the same way apart"},
     {"電車をぐっすりねむらせる", "It puts the trains to sleep"},
     1},
    {"ballast",
     "center=0,0.2,0 size=1.7,1,1.7",
     {"線路の砂利がへこんで、水たまりに！\\n砂利は、何の役に立っている？",
      "The stones have sunk, and there is a puddle!\\nWhat are the stones good for?"},
     {"すべり止め", "So that nobody slips"},
     {"列車の重さとゆれを受けとめる", "They carry and cushion the train"},
     2},
    {"button",
     "center=0,-0.4,0 size=1.2,1.4,1",
     {"非常ボタンのカバーがこわれている！\\nこのボタンは、どんなときに押す？",
      "The emergency button has lost its cover!\\nWhen does one press it?"},
     {"人が線路に落ちたとき", "When somebody fell onto the track"},
     {"電車におくれそうなとき", "When one is late for the train"},
     1},
    {"tiles",
     "center=0,0.2,0 size=1.9,0.9,1",
     {"黄色いブロックが割れている！\\nこのぼつぼつは、だれのため？",
      "One of the yellow tiles is broken!\\nWhom are the dots for?"},
     {"足のうらがこっている人", "People with tired feet"},
     {"目の見えない人", "People who can't see"},
     2},
    {"cable",
     "center=0,0.1,0.6 size=2.3,1,1.2",
     {"ふたがずれて、ネズミがのぞいている！\\nケーブルが切れると、信号は何色？",
      "A lid is off, and a mouse looks at the cables!\\nWhich colour do signals take when a cable "
      "breaks?"},
     {"赤", "Red"},
     {"青", "Green"},
     1}};

struct Fine {
  // One model is enough here, pavilion/cat.glb for "cat", because these things have no repaired
  // state.
  const char* Thing;
  const char* Box;
  Words Verdict;
};

// Goes by the order of the wrongItem marks in MarkPlatform, as the faults go by theirs. The boxes
// are relative to those marks: "recycling" is centred 1.1 to the side because its mark is where
// the vending machine stands, and "clock" .8 up because its mark is at the clock's lower rim.
const Fine FineThings[] = {
    {"recycling",
     "center=-1.1,0.5,0 size=1.3,1.1,0.8",
     {"リサイクルボックス。\\nきれいに分けてある。異常なし！",
      "Recycling boxes, neatly sorted. Nothing wrong here!"}},
    {"cat",
     "center=0,0.2,0 size=0.9,0.7,0.8",
     {"ねこの駅長さん。お昼ねの点検中。\\nそっとしておこう。",
      "The station master inspects a nap. Better not disturb him."}},
    {"signal",
     "center=0,0.4,0 size=0.9,1.6,0.9",
     {"信号は、はっきり青。異常なし！", "The signal shines a bright green. Nothing wrong here!"}},
    {"tight_joint",
     "center=0,0.2,0 size=2,1,1.4",
     {"このつぎ目は、ボルトが4本とも\\nしっかりしまっている。異常なし！",
      "All four bolts of this joint sit tight. Nothing wrong here!"}},
    {"clock",
     "center=0,0.8,0 size=1.9,1.9,0.6",
     {"この大時計は、いつもお茶の時間。\\nわざとです。異常なし！",
      "This clock always shows teatime. It is meant to. Nothing wrong here!"}},
    {"trolley",
     "center=0,0.5,1.15 size=1.1,1.1,0.8",
     {"ほかほかの駅弁。\\n点検したいのは、おなかのほうかな？",
      "Warm lunch boxes. Is it your stomach that needs an inspection?"}}};

// What a thing shows each time that it is used.
std::string Burst(const std::string& at, const std::string& size, int count) {
  // The number goes in twice, so 24 gives bursts=0,24,24, where Sparkle has two different ones, 26
  // and 34.
  const std::string many = std::to_string(count);
  // Starts at an indent of two spaces and so joins the node that was opened last. It has to follow
  // that node's own lines directly: in Common the knowledge board's, in TracksGame the lever's.
  return "  object controlledView\n    EffectView\n    object particleSystem at=" + at +
         "\n      ParticleSystem picture=star isAdditive=true loop=false duration=1 emissionRate=0 "
         "bursts=0," +
         many + "," + many + " shape=box boxSize=" + size +
         " startLifetime=0.4,0.9 startSpeed=0.5,1.6 startSize=0.08,0.2 startColor=#ffe070,#fff6d0 "
         "colorOverLifetime=#ffffff,#ffffff,#ffffff00\n";
}

// The indent of four makes it a child of the object above it. KeyItem puts it right behind
// postSceneObject, which starts inactive, so the sparkle belongs to the repaired state; another
// line between them would move it elsewhere.
constexpr const char* Sparkle = R"(    object sparkle at=0,0.5,0
      ParticleSystem picture=star isAdditive=true loop=false duration=1 emissionRate=0 bursts=0,26,34 shape=sphere radius=0.3 startLifetime=0.7,1.3 startSpeed=1.5,3 drag=1.5 startSize=0.12,0.26 startColor=#ffe070,#80ffc0 colorOverLifetime=#ffffff,#ffffff,#ffffff00
)";

std::string KeyItem(const std::string& number, const Fault& fault) {
  // Still without an ending, " model=pavilion/joint" for instance; _pre.glb and _post.glb are
  // added where the two objects are written.
  const std::string model = std::string(" model=pavilion/") + fault.Thing;
  // Both states are in the scene from the start, the broken one visible and the repaired one with
  // active=false. The quiz hangs below the node itself, as a child called controlledView, so each
  // fault carries its own question and no name has to be unique.
  return "node keyItem_" + number + "\n  BoxCollider " + fault.Box +
         " trigger=true\n  Outline enabled=false\n  KeyItem outlines=. reach=9\n" +
         "  object preSceneObject" + model + "_pre.glb\n  object postSceneObject" + model +
         "_post.glb active=false\n" + Sparkle + "  object controlledView\n    QuizView" +
         Quoted("question", fault.Question.Japanese) +
         Quoted("questionEn", fault.Question.English) + Quoted("choice1", fault.First.Japanese) +
         Quoted("choice1En", fault.First.English) + Quoted("choice2", fault.Second.Japanese) +
         Quoted("choice2En", fault.Second.English) +
         " correctButton=" + std::to_string(fault.Right) + "\n";
}

std::string WrongItem(const std::string& number, const Fine& fine) {
  // Built like a key item, but with one model, the sound Sad, and a plain text in place of the
  // quiz. The view is again a child called controlledView, whereas the toolbox and the worker name
  // a shared note in an attribute.
  return "node wrongItem_" + number + "\n  BoxCollider " + fine.Box +
         " trigger=true\n  Outline enabled=false\n"
         "  InteractableViewObject outlines=. reach=9 audioClip=Sad\n  object thing "
         "model=pavilion/" +
         fine.Thing + ".glb\n  object controlledView\n    LocalizedTextView" +
         Quoted("japanese", fine.Verdict.Japanese) + Quoted("english", fine.Verdict.English) + "\n";
}

// Else one walks into it, and the camera shows its back.
constexpr const char* BoardBody =
    "    object body layer=BackGroundObject\n      BoxCollider center=0,1.2,0 size=2.5,2.4,0.2\n";

// "kind_1;kind_2"
std::string Numbered(const std::string& kind, std::size_t count) {
  // Counts from 1 and puts the semicolon before each name but the first, so none trails: 3 of
  // "keyItem" give "keyItem_1;keyItem_2;keyItem_3", and 0 gives an empty string.
  std::string names;
  for (std::size_t i = 1; i <= count; ++i)
    names += (i > 1 ? ";" : "") + kind + "_" + std::to_string(i);
  return names;
}

// --- Both rooms.

// The guide, the toolbox, the board and what shows on the screen.
std::string Common(Words thanks) {
  // The thanks become workerNote, which Worker names as its view, so a room that uses Worker needs
  // these lines too. The text ends inside the knowledge board's node; what a room adds next must
  // therefore start a new node or object without an indent, or it would end up in the board.
  return std::string("object pavilionScreen ui=PavilionScreen\n  PavilionScreen\n") +
         Note("toolboxNote", {"赤い道具箱を手に入れた！\\n作業員さんのところへ持っていこう。",
                              "You have the red toolbox!\\nTake it to the worker."}) +
         Note("workerNote", thanks) + Tappable("toolbox", "center=0,0.4,0 size=1.3,1.1,1.1") +
         R"(  InteractableViewObject outlines=. controlledView=toolboxNote audioClip=Idea
  object box model=pavilion/toolbox.glb
  object glint at=0,0.5,0
    ParticleSystem picture=sparkle isAdditive=true emissionRate=5 shape=sphere radius=0.5 startLifetime=0.7,1.2 startSpeed=0.1 startSize=0.12,0.25 startColor=#fff0b0 colorOverLifetime=#ffffff00,#ffffff,#ffffff00
node guide_1
  object robot model=pavilion/guide.glb
    ClipPlayer clip=@pavilion/guide.glb#Bob loop=true
  object body layer=BackGroundObject
    CapsuleCollider center=0,0.85,0 radius=0.35 height=1.7
)" + Tappable("knowledgeBoard", "center=0,1.4,0 size=2.7,2.6,0.7") +
         R"(  InteractableViewObject outlines=. reach=6
  object board model=pavilion/board.glb
)" + BoardBody + Burst("0,1.4,0.3", "1,0.8,0.1", 24);
}

// The body comes last and the node stays open, so that PlatformGame can add a RouteWalker with a
// two-space indent. In the yard the worker stays without one.
constexpr const char* Worker = R"(node worker_1
  CapsuleCollider center=0,0.8,0 radius=0.5 height=1.8 trigger=true
  Outline enabled=false
  Animator controller=@pavilion/worker.controller
  AnimatorBoolController parameterName=inspecting
  InteractableViewObject outlines=. controlledView=workerNote audioClip=Yes
  object body thing=NPC/pavilion_worker.thing
)";

}  // namespace

std::string PlatformGame() {
  // The five stops are the workerRoute marks that MarkPlatform sets; whoever adds a mark there
  // raises the number here. RouteWalker must come straight after Worker to be one of its
  // components.
  std::string lines =
      Common({"ありがとう！ これで仕事ができるよ。\\n線路を見てくるから、\\n気になる所を教えて！",
              "Thank you! Without tools there is no work.\\nI'll walk the line. Tell me what looks "
              "wrong!"}) +
      Worker + "  RouteWalker stops=" + Numbered("workerRoute", 5) + "\n" +
      Note("registerNote",
           {"ナレッジを登録しました！\\nつぎに点検する人の役に立ちます。",
            "Your knowledge is on the board!\\nIt will help whoever inspects next."}) +
      Tappable("registerBoard", "center=0,1.4,0 size=2.7,2.6,0.7") +
      "  InteractableViewObject outlines=. controlledView=registerNote reach=9 audioClip=Stamp\n"
      "  object board model=pavilion/register.glb\n" + BoardBody;
  // The array counts from 0 and the names from 1, so Faults[0] becomes keyItem_1. Numbered,
  // further down, starts at 1 as well and takes the same size, which keeps the manager's list in
  // step with the nodes.
  for (std::size_t i = 0; i < std::size(Faults); ++i)
    lines += KeyItem(std::to_string(i + 1), Faults[i]);
  for (std::size_t i = 0; i < std::size(FineThings); ++i)
    lines += WrongItem(std::to_string(i + 1), FineThings[i]);
  // The manager gets everything by name, so these names must be the ones written above. Both lists
  // grow with their arrays, but each new thing also needs a mark of its kind in MarkPlatform.
  return lines +
         "object game\n  Stage1Manager startSe=se/0033_SE_EnterRoom.mp3 stopSe=Bow "
         "toolBox=toolbox_1 "
         "worker=worker_1 workerAnimController=worker_1 knowledgeBase=knowledgeBoard_1 "
         "knowledgeBaseRegister=registerBoard_1 keyElements=" +
         Numbered("keyItem", std::size(Faults)) +
         " incorrectObjects=" + Numbered("wrongItem", std::size(FineThings)) + "\n";
}

std::string TracksGame() {
  // Here the manager is given child objects too: lever, blades and turtle are names of objects
  // inside the nodes pointSwitch_1, turnout_1 and turtle_1, and renaming one means changing the
  // last line. Lever and blades each have an animator with a float called push, the turtle one
  // with a bool called freed. The two pages of workerGratitudeMessage name the notes thanks and
  // moreThanks.
  return Common({"助かるよ！ "
                 "カメがポイントにはさまって、\\n電車が出られないんだ。\\nレバーを動かすのを手伝っ"
                 "て！",
                 "Just in time! A turtle sits in the points, and the train can't leave.\\nHelp me "
                 "with the lever!"}) +
         Worker +
         Note("thanks",
              {"やった、カメがぬけた！ キミのおかげだよ。", "It's free! We owe that to you."}) +
         Note("moreThanks", {"これで電車も出発できる。ありがとう！",
                             "And the train can leave at last. Thank you!"}) +
         R"(object workerGratitudeMessage
  TimeLimitedView
    page view=thanks viewLimitTime=4
    page view=moreThanks viewLimitTime=4
node turnout_1
  object blades model=pavilion/blades.glb
    Animator controller=@pavilion/blades.controller
    AnimatorFloatController parameterName=push
node turtle_1
  object turtle model=pavilion/turtle.glb scale=1.5,1.5,1.5
    Animator controller=@pavilion/turtle.controller
    AnimatorBoolController parameterName=freed
)" + Tappable("pointSwitch", "center=0,0.8,0 size=1.9,1.7,1.3") +
         R"(  InteractableViewObject outlines=. reach=5 audioClip=Switch
  object lever model=pavilion/lever.glb
    Animator controller=@pavilion/lever.controller
    AnimatorFloatController parameterName=push
  object pointSwitchArrow model=pavilion/arrow.glb at=0,1.75,0
    ClipPlayer clip=@pavilion/arrow.glb#Bob loop=true
)" + Burst("0,0.5,0.3", "0.6,0.2,0.1", 5) +
         R"(object game
  Stage2Manager startSe=se/0033_SE_EnterRoom.mp3 stopSe=Bow toolBox=toolbox_1 worker=worker_1 knowledgeBase=knowledgeBoard_1 interactableObjects=knowledgeBoard_1 pointSwitchCollider=pointSwitch_1 pointSwitch=lever turnout=blades turtle=turtle
)";
}

}  // namespace Zorvan::Studio::Expo
