#include "Player.h"

#include "Events.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Tillwick.Game/ads/BirdAdManager.h"
#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/ads/WelcomeBackManager.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/boot/StartGame.h"
#include "Tillwick.Game/boot/SystemDialog.h"
#include "Tillwick.Game/boot/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/cards/CardsInstaller.h"
#include "Tillwick.Game/config/ILocalizationService.h"
#include "Tillwick.Game/events/EventsInstaller.h"
#include "Tillwick.Game/events/shop/EventShopInstaller.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/DailyDoubles.h"
#include "Tillwick.Game/progression/ProgressionInstaller.h"
#include "Tillwick.Game/progression/research/TechTreeMultipliers.h"
#include "Tillwick.Game/shop/StoreInstaller.h"
#include "Tillwick.Game/shop/gems/GemShopInstaller.h"
#include "Tillwick.Game/shop/store/LocalStore.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

namespace {

// Says what the farm's own clock does.
struct TimeServer : IServerTimeFetcher {
    explicit TimeServer(const ITimeService& clock) : clock(clock) {}
    Kiln::Stream<ServerTimeResult> Fetch() override {
        return Kiln::Just(ServerTimeResult{ServerTimeResultKind::Success, clock.NowUTC().Ticks()});
    }
    const ITimeService& clock;
};

struct NoAnalytics : GameAnalytics {
    void TrackEvent(const std::string&, const Parameters&) override {}
    void TrackSideEvent(const std::string&, const EventState&, const Parameters&) override {}
    // Needs nothing.
    void Init() {}
    static constexpr auto Injection = &NoAnalytics::Init;
};

// What the game has beside the farm.
void BindTheRest(Kiln::Container& container) {
    container.Bind<NoAnalytics, GameAnalytics>();
    container.Bind<TimeServer, IServerTimeFetcher>();
    container.Install<ProgressionInstaller>();
    container.Install<CardsInstaller>();
    container.Install<StoreInstaller>();
    container.Bind<RewardedLoadPolicy>();
    container.Bind<LocalStore, IStore>();
    container.Bind<SystemDialog, ISystemDialog>();
    container.Install<GemShopInstaller>();
    container.Install<EventsInstaller>();
    container.Install<EventShopInstaller>();
    container.Bind<BirdAdManager>();
    container.Bind<WelcomeBackManager>().AtStart();
}

void Follow(const std::vector<Habit>& habits, FarmScene& farm, Diary& diary, double minutes) {
    constexpr double secondsBetweenLooks = 5;
    for (double left = minutes * 60; left > 0; left -= secondsBetweenLooks) {
        farm.Play(secondsBetweenLooks, 0.1);
        farm.Get<UIState>().MenuOpen.Set(Menu::None); // what has opened by itself
        for (const auto& habit : habits)
            habit(farm);
        diary.LookAt(farm);
    }
}

} // namespace

// An event that is on gets half of the time.
void Player::Visit(FarmScene& farm, Diary& diary, double minutes) const {
    Follow(habits, farm, diary, minutes / 2);
    const bool isAtEvent = GoToEvent(farm);
    Follow(isAtEvent ? eventHabits : habits, farm, diary, minutes / 2);
    if (isAtEvent) GoHome(farm);
}

Diary Player::Play(int days) const {
    const Kiln::TemporaryFolder saves;
    SetUpGame(saves.Path());
    Kiln::Random::Shared() = Kiln::Random(1); // so that two runs can be compared
    FarmScene farm{Kiln::Settings(Kiln::Settings::DefaultPath()), {}, BindTheRest};

    Diary diary;
    diary.LookAt(farm);
    const std::int64_t start = farm.time.UtcTicks();
    Visit(farm, diary, firstMinutes);
    for (int day = 0; day <= days; ++day)
        for (const double hour : hours) {
            const double at = (day * 24 + hour - 12) * 3600;
            const double away = at - static_cast<double>(farm.time.UtcTicks() - start) / Kiln::ticksPerSecond;
            if (away <= 0 || at > days * 86400) continue;
            farm.Leave(away);
            Visit(farm, diary, minutes);
        }
    return diary;
}

} // namespace Quorvel::Tillwick
