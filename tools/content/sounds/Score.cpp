#include "content/sounds/Score.h"

#include "content/ContentBuild.h"
#include "platform/sound/SoundClip.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <regex>
#include <sstream>

namespace Content {

namespace {

using Samples = std::vector<float>;

constexpr int Rate = Platform::SoundClip::Rate;
constexpr double LongestSeconds = 120; // the game holds every sample of it
constexpr float Softer = 0.63f; // 4 dB
constexpr size_t ClosingSamples = Rate / 20; // a sound that is cut off fades over these, or it would click

std::vector<std::string> Split(const std::string& text, char separator)
{
    std::vector<std::string> words;
    std::istringstream stream(text);
    for (std::string word; std::getline(stream, word, separator);) {
        if (!word.empty())
            words.push_back(word);
    }
    return words;
}

Samples Synthesise(const std::string& line, double frequency = 0)
{
    if (!line.starts_with("synth "))
        throw std::runtime_error("a line begins with \"synth\"");

    // -R: noise is the same in every build
    auto arguments = Split(fmt::format("sox -R -V1 -r {} -n -t f32 -c 1 - {}", Rate, line), ' ');
    for (std::string& word : arguments) {
        if (word.size() > 1 && word[0] == 'x' && std::isdigit(static_cast<unsigned char>(word[1])))
            word = fmt::format("{:.3f}", frequency * std::stod(word.substr(1)));
    }
    const std::string bytes = ContentBuild::RunTool(arguments);
    Samples samples(bytes.size() / sizeof(float));
    if (samples.empty())
        throw std::runtime_error("the line makes no sound");
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
    return samples;
}

void MixIn(Samples& mix, const Samples& note, float level, size_t start, bool wrapsRound)
{
    for (size_t i = 0; i < note.size() && (wrapsRound || start + i < mix.size()); ++i)
        mix[(start + i) % mix.size()] += level * note[i];
}

void Play(Samples& mix, const Score& score, const Voice& voice)
{
    std::vector<std::string> steps = Split(fmt::format("{}", fmt::join(voice.Notes, " ")), ' ');
    std::erase(steps, "|");
    const double stepSeconds = voice.Step.value_or(score.Step);
    if (stepSeconds <= 0 || steps.empty())
        throw std::runtime_error("a voice needs notes and a Step above 0");

    const auto room = static_cast<size_t>(std::round(score.Seconds / stepSeconds));
    if (steps.size() > room || (score.Loop && room % steps.size() != 0))
        throw std::runtime_error(fmt::format("voice \"{}\": {} steps don't fit {}", voice.Name, steps.size(), room));

    // Filters and reverberation are linear, so finishing each note is the same as finishing the mix.
    const std::string line = score.Finish.empty() ? voice.Synth : voice.Synth + " pad 0 2 " + score.Finish;
    std::map<std::string, Samples> sounds;
    for (size_t step = 0; step < (score.Loop ? room : steps.size()); ++step) {
        const std::string& word = steps[step % steps.size()];
        const size_t notesEnd = std::max<size_t>(1, word.find_last_not_of('p') + 1); // a "p" alone is no note
        const float level = std::pow(Softer, static_cast<float>(word.size() - notesEnd));
        for (const std::string& note : Split(word.substr(0, notesEnd), '+')) {
            if (note == ".")
                continue;
            if (!sounds.contains(note))
                sounds[note] = Synthesise(line, FrequencyOf(note));
            const auto start = static_cast<size_t>(static_cast<double>(step) * stepSeconds * Rate);
            MixIn(mix, sounds[note], level, start, score.Loop);
        }
    }
}

/// Every other sample, smoothed so that no high note comes back as a low one. The ends are taken for a loop's.
Samples Halve(const Samples& samples)
{
    constexpr std::array Weights{-1, 0, 9, 16, 9, 0, -1};
    Samples half(samples.size() / 2);
    for (size_t i = 0; i < half.size(); ++i) {
        for (size_t k = 0; k < Weights.size(); ++k)
            half[i] += Weights[k] / 32.0f * samples[(2 * i + k + samples.size() - Weights.size() / 2) % samples.size()];
    }
    return half;
}

} // namespace

double FrequencyOf(std::string_view note)
{
    static const std::regex form("([A-G])([#b]?)([0-9])");
    std::cmatch parts;
    if (!std::regex_match(note.data(), note.data() + note.size(), parts, form))
        throw std::runtime_error(fmt::format("\"{}\" is no note", note));

    const int natural = static_cast<int>(std::string_view("C D EF G A B").find(parts.str(1)));
    const int accidental = (parts[2] == "#") - (parts[2] == "b");
    const int aboveA4 = natural + accidental + 12 * (std::stoi(parts[3]) - 4) - 9;
    return 440 * std::exp2(aboveA4 / 12.0);
}

std::vector<float> Render(const Score& score)
{
    if (score.Synth.empty() == score.Voices.empty())
        throw std::runtime_error("a sound has either a Synth line or Voices");
    if (!score.Synth.empty())
        return Synthesise(score.Synth);
    if (score.Seconds <= 0 || score.Seconds > LongestSeconds)
        throw std::runtime_error(fmt::format("Seconds must lie between 0 and {}", LongestSeconds));

    Samples mix(static_cast<size_t>(std::ceil(score.Seconds * Rate)));
    for (const Voice& voice : score.Voices)
        Play(mix, score, voice);
    for (size_t fromEnd = 0; !score.Loop && fromEnd < std::min(ClosingSamples, mix.size()); ++fromEnd)
        mix[mix.size() - 1 - fromEnd] *= static_cast<float>(fromEnd) / ClosingSamples;

    if (std::ranges::any_of(mix, [](float sample) { return std::abs(sample) > 1; }))
        throw std::runtime_error("the voices together are too loud");
    return score.HalfRate ? Halve(mix) : mix;
}

} // namespace Content
