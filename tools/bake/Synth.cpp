#include "bake/Synth.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>

namespace bake {

namespace {
constexpr double kTau = 2 * std::numbers::pi;

size_t SampleCount(double seconds) {
    return size_t(std::lround(seconds * kSampleRate));
}

double Frequency(const std::string& note) {
    if (note == "x") return 440;
    const size_t letter = std::string("C D EF G A B").find(note.at(0));
    if (letter == std::string::npos) throw std::invalid_argument("'" + note + "' is no note");
    const int semitone = int(letter) + (note.at(1) == '#') - (note.at(1) == 'b') + 12 * (note.back() - '0');
    constexpr int kConcertA = 57;
    return 440 * std::exp2((semitone - kConcertA) / 12.0);
}

/// Rounds off a wave's jump, which would otherwise alias into harsh overtones.
double SoftenJump(double phase, double increment) {
    if (phase < increment) return -std::pow(1 - phase / increment, 2);
    if (phase > 1 - increment) return std::pow(1 + (phase - 1) / increment, 2);
    return 0;
}

double Saw(double phase, double increment) {
    return 2 * phase - 1 - SoftenJump(phase, increment);
}

using Wave = double (*)(double phase, double increment);

Wave FindWave(const std::string& name) {
    if (name == "sine") return [](double phase, double) { return std::sin(kTau * phase); };
    if (name == "triangle") return [](double phase, double) { return 1 - 4 * std::abs(phase - 0.5); };
    if (name == "saw") return Saw;
    if (name == "square") return [](double p, double step) { return Saw(p, step) - Saw(std::fmod(p + 0.5, 1), step); };
    if (name != "noise") throw std::invalid_argument("'" + name + "' is no wave");
    return [](double, double) {
        static std::minstd_rand generator;
        return 2.0 * double(generator()) / std::minstd_rand::max() - 1;
    };
}

/// A state-variable filter.
class Filter {
public:
    explicit Filter(const Layer& layer) : layer(layer) {}

    double Apply(double input, double progress) {
        if (layer.cutoff <= 0) return input;
        const double cutoff =
            layer.cutoff * (layer.cutoffEnd > 0 ? std::pow(layer.cutoffEnd / layer.cutoff, progress) : 1);
        const double g = std::tan(std::numbers::pi * cutoff / kSampleRate);
        const double damping = 1 / layer.resonance;
        const double high = (input - (damping + g) * bandState - lowState) / (1 + g * (damping + g));
        const double band = g * high + bandState;
        const double low = g * band + lowState;
        bandState = g * high + band;
        lowState = g * band + low;
        return layer.filter == "high" ? high : (layer.filter == "band" ? band : low);
    }

private:
    const Layer& layer;
    double bandState = 0;
    double lowState = 0;
};

double Envelope(const Layer& layer, double time, double held) {
    const double rise = std::min(time / layer.attack, 1.0);
    const double fall = std::clamp(1 - (time - held) / layer.release, 0.0, 1.0);
    return rise * fall * (1 - layer.tremolo * (0.5 + 0.5 * std::sin(kTau * layer.rate * time)));
}

void AddNote(Samples& out, const Layer& layer, double frequency, double start, double held) {
    const size_t first = SampleCount(start);
    const size_t count = SampleCount(held + layer.release);
    out.resize(std::max(out.size(), first + count));
    const Wave wave = FindWave(layer.wave);
    std::vector<double> phases(layer.partials.size());
    Filter filter(layer);
    for (size_t i = 0; i < count; ++i) {
        const double time = double(i) / kSampleRate;
        const double bend =
            layer.slide * std::min(time / layer.slideTime, 1.0) + layer.vibrato * std::sin(kTau * layer.rate * time);
        double sum = 0;
        for (size_t p = 0; p < phases.size(); ++p) {
            const auto [ratio, loudness] = layer.partials[p];
            const double increment = frequency * ratio * std::exp2(bend / 12) / kSampleRate;
            if (increment >= 0.5) continue;
            const double fade = layer.decay > 0 ? std::exp(-time * std::sqrt(ratio) / layer.decay) : 1;
            sum += loudness * fade * wave(phases[p], increment);
            phases[p] = std::fmod(phases[p] + increment, 1);
        }
        out[first + i] +=
            float(layer.gain * Envelope(layer, time, held) * filter.Apply(sum, double(i) / double(count)));
    }
}

std::vector<std::string> Steps(const Layer& layer) {
    std::vector<std::string> steps;
    for (int i = 0; i < layer.repeat; ++i) {
        std::istringstream words(layer.notes);
        for (std::string word; words >> word;) {
            if (word != "|") steps.push_back(word);
        }
    }
    return steps;
}

void AddLayer(Samples& out, const Layer& layer) {
    const std::vector<std::string> steps = Steps(layer);
    for (size_t i = 0; i < steps.size(); ++i) {
        if (steps[i] == "." || steps[i] == "-") continue;
        size_t span = 1;
        while (i + span < steps.size() && steps[i + span] == "-")
            ++span;
        const double held = layer.length > 0 ? layer.length : double(span) * layer.step;
        std::istringstream chord(steps[i]);
        for (std::string note; std::getline(chord, note, '+');) {
            AddNote(out, layer, Frequency(note), layer.at + double(i) * layer.step, held);
        }
    }
}

/// A few damped echoes of lengths that share no factor.
void AddRoom(Samples& sound, double amount) {
    constexpr double kTailSeconds = 0.9;
    constexpr float kFeedback = 0.68f;
    constexpr float kBrightness = 0.35f;
    sound.resize(sound.size() + SampleCount(kTailSeconds));
    const Samples dry = sound;
    for (const size_t delay : {1601u, 1949u, 2339u, 2687u}) {
        Samples line(delay);
        float damped = 0;
        for (size_t i = 0; i < sound.size(); ++i) {
            damped += kBrightness * (line[i % delay] - damped);
            line[i % delay] = dry[i] + kFeedback * damped;
            sound[i] += float(amount / 2) * damped;
        }
    }
}

void FoldIntoLoop(Samples& sound, size_t length) {
    for (size_t i = length; i < sound.size(); ++i)
        sound[i % length] += sound[i];
    sound.resize(length);
}

void Normalise(Samples& sound, double decibels) {
    float loudest = 0;
    for (const float sample : sound)
        loudest = std::max(loudest, std::abs(sample));
    if (!(loudest > 0)) throw std::invalid_argument("the sound is silent");
    for (float& sample : sound)
        sample *= float(std::pow(10, decibels / 20)) / loudest;
}
} // namespace

Samples Render(const Recipe& recipe) {
    Samples sound;
    for (const Layer& layer : recipe.layers)
        AddLayer(sound, layer);
    if (recipe.room > 0) AddRoom(sound, recipe.room);
    if (recipe.loop > 0) FoldIntoLoop(sound, SampleCount(recipe.loop));
    Normalise(sound, recipe.peak);
    return sound;
}

} // namespace bake
