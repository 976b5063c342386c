#pragma once

#include "support/readers/JsonMutation.h"
#include "support/readers/Readers.h"

namespace support {

/// Plays the game on documents of which one was mutated: it launches, resumes the run, fights for a while, goes back
/// to the menu and lets a monkey loose there. The game may log that it refuses a document. The trial throws at a dead
/// end, and when a callback failed; each mutation is logged first, so that a crash can be traced to it.
class MutantTrial {
public:
    /// Records the sound documents.
    explicit MutantTrial(Harness& game);

    void Try(Reader reader, const std::vector<JsonMutation>& mutations);
    /// With a few mutations, drawn from the seed.
    void TryAny(Reader reader, uint64_t seed);
    /// With one group of `JsonMutation::Sweep`. False when there is no such group.
    bool TrySweep(Reader reader, int number, size_t group);

    /// How long the monkey has from the menu on.
    double menuMinutes = 0.4;

private:
    void Play();
    void ResumeRun();

    Harness& game;
    Documents samples;
};

} // namespace support
