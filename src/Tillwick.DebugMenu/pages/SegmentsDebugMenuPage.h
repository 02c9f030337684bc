#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class ConfigsRunner;
class GameSettings;
class SegmentationService;

// Shows to which segments the player belongs, by purchases and according to the server.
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
