#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/cloud/sync/conflict/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/ui/popups/SnapshotChooseCard.h"

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

class ILocalizationService;

// Shows the farm of this device and the one in the cloud, and lets the player choose which one to keep.
class SyncConflictWindow : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;

    void RefreshSnapshots();
    void OnChooseLocalClicked() { Kiln::Forget(ResolveAsync(_resolver->ChooseLocal()), "keeping the farm"); }
    void OnChooseCloudClicked() {
        Kiln::Forget(ResolveAsync(_resolver->ChooseCloud()), "taking the farm from the cloud");
    }

    // Converts the server's time to the device's time zone. Other texts stay as they are.
    static std::string ToDeviceLocalTime(const std::string& utcTime, std::string_view format);

private:
    Kiln::Task<> ResolveAsync(Kiln::Task<> choice);
    void AskAgainIfChanged();
    // Disabled while a choice is carried out.
    void SetButtonsInteractable(bool interactable);
    std::string LastPlayedText(const std::string& utcTime) const;

    Kiln::Need<ICloudSyncConflictResolver> _resolver{*this};
    Kiln::Need<const ILocalizationService> _localization{*this};
    Kiln::Ref<SnapshotChooseCard> _local;
    Kiln::Ref<SnapshotChooseCard> _remote;
    Kiln::Ref<Kiln::SceneObject> _spinnerView; // shown while a choice is carried out
    Kiln::Ref<Kiln::Text> _sentence;
    std::int64_t _shownTicks = 0; // when the shown cloud farm was saved
};

} // namespace Quorvel::Tillwick
