#pragma once

#include "platform/core/Fields.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Content {

/// One instrument and what it plays.
struct Voice {
    std::string Name; // for the reader
    std::string Synth; // a sox line for one note, in which "x2" stands for twice the note's frequency
    std::optional<double> Step; // where it differs from the score's
    // A word a step: "C4", "Bb3", a chord "C4+E4", a rest "."; each "p" at its end softens it, and "|" takes no time.
    std::vector<std::string> Notes;

    template <class F> void Fields(F& f) { FIELDS(f, Name, Synth, Step, Notes); }
};

/// A file of content/sounds/: one sox line, or voices that play notes.
struct Score {
    std::string Synth;

    double Seconds = 0;
    double Step = 0; // seconds
    bool Loop = false; // short voices repeat, and what rings past the end is heard at the start
    std::string Finish; // sox effects for all voices, such as "reverb 40"
    bool HalfRate = false; // keeps half the samples, and nothing above 8,000 Hz
    std::vector<Voice> Voices;

    template <class F> void Fields(F& f) { FIELDS(f, Synth, Seconds, Step, Loop, Finish, HalfRate, Voices); }
};

/// The frequency of a note such as "F#4", in hertz. Throws for anything else.
double FrequencyOf(std::string_view note);

/// Samples from -1 to 1, at the score's rate. Throws when the score can't be played, or is too loud.
std::vector<float> Render(const Score& score);

} // namespace Content
