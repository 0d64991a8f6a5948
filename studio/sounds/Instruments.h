#pragma once

#include <string_view>

#include "studio/sounds/Track.h"

namespace Zorvan::Studio {

// "A4" is 440; "F#5", "Bb3".
float Hertz(std::string_view note);

// A note that is held for so many seconds; most ring on after that.
using Instrument = Sound (*)(float hertz, float seconds);
Sound Piano(float hertz, float seconds);
Sound SoftKeys(float hertz, float seconds);
Sound Marimba(float hertz, float seconds);
Sound Bell(float hertz, float seconds);
Sound MusicBox(float hertz, float seconds);
Sound Guitar(float hertz, float seconds);
Sound Flute(float hertz, float seconds);
Sound Strings(float hertz, float seconds);
Sound Bass(float hertz, float seconds);

// A sine that glides from one pitch to another and dies away.
Sound Glide(float fromHertz, float toHertz, float seconds);
// Noise around a pitch that glides, under a shape of its loudness over 0 to 1.
Sound Noise(float fromHertz, float toHertz, float seconds, float (*shape)(float), int seed = 0);
float Burst(float part);
float Swell(float part);

Sound Kick();
Sound Shaker(int seed);
Sound Clap(int seed);

// The friendly babble of a guide or a cat: one syllable for each of the letters a, i, u, e, o.
// Capitals are stressed, and whatever else stands there is a pause.
Sound Babble(std::string_view syllables, float hertz, float secondsEach);

}  // namespace Zorvan::Studio
