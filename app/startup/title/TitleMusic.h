#pragma once

// The music of the title; it goes on until the first scene has its own.
namespace Zorvan::TitleMusic {

void Play(bool enforceRestart = true);
// At once.
void Stop();

}  // namespace Zorvan::TitleMusic
