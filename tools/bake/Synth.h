#pragma once

#include <string>
#include <vector>

namespace bake {

constexpr int kSampleRate = 44100;
using Samples = std::vector<float>;

/// One voice of a sound, and the notes that it plays. Times are in seconds, pitch changes in semitones.
struct Layer {
    /// sine, triangle, saw, square or noise.
    std::string wave = "sine";
    /// Pairs of frequency ratio and loudness; the higher ones die away sooner.
    std::vector<std::pair<double, double>> partials = {{1, 1}};
    double attack = 0.004;
    /// The time in which a note falls to about a third; 0 holds it.
    double decay = 0;
    double release = 0.03;
    double slide = 0;
    double slideTime = 0.1;
    double vibrato = 0;
    double tremolo = 0;
    /// Of the vibrato and the tremolo, in hertz.
    double rate = 6;
    /// low, band or high. It applies when there is a cutoff, which glides to `cutoffEnd` over the note.
    std::string filter = "low";
    double cutoff = 0;
    double cutoffEnd = 0;
    double resonance = 0.8;

    /// One word a step: a note ("C#4"), a chord ("C4+E4"), "x" for noise, "-" to hold on, "." to rest. "|" is ignored.
    std::string notes = "x";
    double step = 0.1;
    /// How long each note sounds; 0 means for its steps.
    double length = 0;
    double at = 0;
    int repeat = 1;
    double gain = 1;
};

struct Recipe {
    std::vector<Layer> layers;
    /// The loudest sample, in decibels below full scale.
    double peak = -10;
    double room = 0;
    /// For a loop, its length: what rings on past the end is folded onto the start, so there is no seam.
    double loop = 0;
};

Samples Render(const Recipe& recipe);

} // namespace bake
