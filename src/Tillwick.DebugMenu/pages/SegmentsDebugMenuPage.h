#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class ConfigsRunner;
class GameSettings;
class SegmentationService;

// Tells to which groups of players this one belongs, by what was paid and in the eyes of the server.
class SegmentsDebugMenuPage : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

private:
    Kiln::Stream<std::string> Segment() const;
    Kiln::Stream<std::string> CampaignSegments() const;
    Kiln::Stream<std::string> SettingsSegments() const;

    Kiln::Need<const SegmentationService> _segments{*this};
    Kiln::Need<const ConfigsRunner> _campaigns{*this};
    Kiln::Need<const GameSettings> _settings{*this};
};

} // namespace Quorvel::Tillwick
