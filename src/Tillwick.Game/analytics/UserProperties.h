/*
 * Declares the object that passes the player's properties on to the analytics partner. Creating it
 * is enough to start: the constructor sets the fixed properties and subscribes to the changing
 * ones. Dispose stops the updates.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel {
class IAccountManager;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CloudAnalytics;
class ConfigsRunner;
class CrashlyticsPlayerIdSink;
class GameSettings;
class IAppBootState;
class IFirebaseAnalyticsAdapter;
class ILoginManager;
class PlayerData;
class SegmentationService;
class XPromoPlugin;

// Keeps the player's properties at the analytics partner up to date.
class UserProperties : public Kiln::IDisposable {
public:
    // Only the partner is kept as a member. Some of the other services are still used later by the
    // subscriptions, so they must outlive them.
    UserProperties(IFirebaseAnalyticsAdapter& partner, CrashlyticsPlayerIdSink& crashes,
                   const IAccountManager& accounts, const PlayerData& player, const GameSettings& settings,
                   const ITimeService& timeService, const ILoginManager& login, const CloudAnalytics& cloud,
                   const SegmentationService& segments, const ConfigsRunner& campaigns,
                   const IAppBootState& boot, const XPromoPlugin& promotion);
    void Dispose() override { _subscriptions.End(); }

private:
    // Defined in the .cpp file, so it can only be used there, with types that ReportText can turn
    // into text.
    template <class T> void subscribeToUserProperty(const std::string& name, const Kiln::Stream<T>& value);

    IFirebaseAnalyticsAdapter& _partner;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
