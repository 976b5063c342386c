#pragma once

#include "engine/audio/SoundEvent.h"
#include "platform/AudioOut.h"

#include <map>
#include <memory>
#include <vector>

namespace engine {

class SoundPlayback;

/// Shares the device's voices among the instances that want to sound, and holds the state of the buses.
class Mixer {
public:
    Mixer(std::shared_ptr<platform::AudioOut> out, std::string soundFolder);
    ~Mixer();

    platform::AudioOut& Out() const { return *out; }
    bool IsSuspended() const { return suspended; }
    void SetSuspended(bool value);
    /// These throw for an unknown bus.
    bool IsMuted(std::string_view bus) const;
    void SetMuted(std::string_view bus, bool muted);

    /// Starts a voice for the instance, taking one from an older sound if it must; kNoVoice if it stays unheard.
    platform::AudioOut::Voice StartVoice(const std::shared_ptr<SoundPlayback>& playback);
    void Update(float seconds);

private:
    bool ComesTooSoon(const SoundEvent& event);
    void MakeRoomFor(const SoundEvent& event);
    void ForgetEnded();
    void ApplyToAll();

    std::shared_ptr<platform::AudioOut> out;
    std::string soundFolder;
    std::map<std::string, bool, std::less<>> mutedByBus;
    bool suspended = false;
    /// Oldest first.
    std::vector<std::shared_ptr<SoundPlayback>> sounding;
    std::map<std::string, double> lastStartBySound;
    double now = 0;
};

} // namespace engine
