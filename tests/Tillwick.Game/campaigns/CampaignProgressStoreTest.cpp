/*
 * Checks how campaign progress survives saving and loading, and when it is given up. Each test
 * begins a farm from save text, which is decoded into the player's entries and handed to a new
 * store; printing those entries again shows what would be saved. An entry that can't be turned
 * into a record stays in the save as a tombstone, which stops the same campaign from starting
 * over. Ended entries are removed by a separate sync, which weighs the published campaigns, the
 * clock and a retention rule.
 */
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/campaigns/progress/CampaignPackageProgressSync.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

namespace {

const Kiln::DateTime now(2030, 3, 1, Kiln::DateTimeKind::Utc);

// Progress that counts something.
struct Counted : CampaignProgress {
    using CampaignProgress::CampaignProgress;
    std::string FrameworkId() const override { return "counter"; }
    bool IsTerminal() const override { return false; }
    // A negative count can be decoded but breaks this rule, which gives the tests a record that is
    // readable and still refused.
    std::optional<std::string> TryFindInvariantBreach() const override {
        return Count < 0 ? std::optional("it is negative") : std::nullopt;
    }
    std::int64_t Count = 0;
};

struct CountedCodec : ICampaignProgressCodec {
    std::string FrameworkId() const override { return "counter"; }
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& id, Kiln::DateTime start,
                                               Kiln::DateTime end, const Kiln::Json* payload) override {
        const auto* count = payload->Find("count");
        // The error makes the store treat the entry as a tombstone; it doesn't reach whoever
        // begins the farm.
        if (!count) throw Kiln::FormatError("no count");
        auto record = std::make_shared<Counted>(id, start, end);
        record->Count = count->Integer();
        return record;
    }
    Kiln::Json ToJSON(const CampaignProgress& progress) override {
        Kiln::Json json(Kiln::Json::Kind::Object);
        // The cast to a reference throws if the progress is of another type, so a mix-up can't be
        // saved unnoticed.
        json.Add("count", dynamic_cast<const Counted&>(progress).Count);
        return json;
    }
};

// A returned reason keeps an entry whose campaign has ended; nullopt leaves the decision to the
// other rules.
struct CountedRetention : ICampaignProgressRetention {
    std::optional<std::string> KeepReason(const CampaignProgressEnvelope&, Kiln::DateTime) const override {
        return outlives ? std::optional<std::string>("it goes on") : std::nullopt;
    }
    bool outlives = false;
};

// One object stands in for the clock, the time sync and the published campaigns. Its time stands
// still, and a test changes the rest through the two properties.
struct Services : ITimeService, IServerTimeSync, IConfigsSettingsManager {
    Kiln::DateTime NowUTC() const override { return now; }
    std::int64_t NowTicks() const override { return now.Ticks(); }
    Kiln::DateTime GetBeginningOfDay(Kiln::DateTime time) const override { return time.Date(); }
    bool CanTimeSpanBeAdded(Kiln::DateTime, Kiln::TimeSpan) const override { return true; }
    Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const override { return isClockRight; }
    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return applied; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return {}; }

    Kiln::Property<bool> isClockRight{true};
    Kiln::Property<CampaignPackage> applied;
};

class CampaignProgressStoreTest : public Kiln::EngineTest {
protected:
    // Begins a farm whose save has these entries.
    CampaignProgressStore& Begin(const std::string& entries) {
        const auto json = Kiln::Json::ParseSave(entries);
        // A new player for each farm, so nothing carries over except what the text holds. Saved()
        // returns its own string, which is why Begin(Saved()) can replace the player it was
        // printed from.
        player.emplace(0);
        for (const auto& [id, envelope] : CampaignProgressJson::FromJSON(&json))
            player->CampaignProgressById.Set(id, envelope);
        return store.emplace(*player, services, codecs);
    }
    std::string Saved() const {
        return CampaignProgressJson::ToJSON(player->CampaignProgressById).PrintSave();
    }

    // Builds a save with one entry. The payload and the end are pasted in as raw JSON; the end is
    // in ticks, and 0 means that it is unknown.
    static std::string Entry(const std::string& id, const std::string& payload,
                             const std::string& end = "0") {
        return "{\"" + id +
               "\":{\"frameworkId\":\"counter\",\"createdUtc\":640336752000000000,\"endUtc\":" + end +
               ",\"terminal\":false,\"payload\":" + payload + "}}";
    }

    const Kiln::LogSink log;
    Services services;
    CountedCodec codec;
    std::vector<ICampaignProgressCodec*> codecs{&codec};
    std::optional<PlayerData> player;
    // Declared after the player and the codecs that it is given, so it is destroyed before them.
    std::optional<CampaignProgressStore> store;
};

} // namespace

TEST_F(CampaignProgressStoreTest, ChangesToARecordAreSaved) {
    Begin("{}").Upsert(std::make_shared<Counted>("spring", now, now));
    // The store hands out the record itself. A change to it is saved without another Upsert.
    store->TryGet<Counted>("spring")->Count = 3;
    Begin(Saved());
    ASSERT_EQ(store->All<Counted>("counter").size(), 1U);
    const auto record = store->TryGet<Counted>("spring");
    EXPECT_EQ(record->Count, 3);
    EXPECT_EQ(record->EndUtc, now);
    // Storing the same object again is allowed. A different object under a used id would replace
    // progress and is refused, and so is an id with a quotation mark.
    EXPECT_NO_THROW(store->Upsert(record));
    EXPECT_THROW(store->Upsert(std::make_shared<Counted>("spring", now, now)), Kiln::InvalidOperationError);
    EXPECT_THROW(store->Upsert(std::make_shared<Counted>("a\"b", now, now)), Kiln::ArgumentError);
}

TEST_F(CampaignProgressStoreTest, RefusesTwoCodecsOfOneType) {
    // Both codecs answer to "counter", so the store couldn't tell which one should read an entry.
    CountedCodec other;
    codecs.push_back(&other);
    EXPECT_THROW(Begin("{}"), Kiln::InvalidOperationError);
}

// Even if its record is damaged or retired, a campaign doesn't begin again.
TEST_F(CampaignProgressStoreTest, ACampaignNeverGetsASecondRecord) {
    // The first payload fails in the codec, which finds no count; the second is decoded and then
    // breaks the record's own rule. Both end the same way: no record, a save that is unchanged to
    // the letter, and no room for a new record.
    for (const std::string payload : {"{}", "{\"count\":-1}"}) {
        // Reports are remembered beyond a single store, and a repeated one is logged at a lower
        // level.
        CampaignProgressStore::ForgetReportedTombstones();
        const auto save = Entry("spring", payload);
        EXPECT_FALSE(Begin(save).TryGet<Counted>("spring")) << payload;
        EXPECT_EQ(Saved(), save);
        EXPECT_THROW(store->Upsert(std::make_shared<Counted>("spring", now, now)),
                     Kiln::InvalidOperationError);
    }
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "counter entry spring tombstoned: it is negative"));

    EXPECT_TRUE(Begin(Entry("spring", "{\"count\":1}")).Retire("spring", "expired"));
    // The second call returns false because the entry is already retired.
    EXPECT_FALSE(store->Retire("spring", "expired"));
    Begin(Saved());
    EXPECT_FALSE(store->TryGet<Counted>("spring"));
    // Retirement survives saving: the record is gone but its id is still taken.
    EXPECT_TRUE(store->Contains("spring"));
}

TEST_F(CampaignProgressStoreTest, EndedCampaignsAreForgottenWhenNobodyPublishesThem) {
    const std::string past = std::to_string(now.Ticks());
    // One tick decides: an end equal to the current time counts as ended, one tick later doesn't.
    const std::string future = std::to_string(now.Ticks() + 1);
    struct Case {
        const char* why;
        std::string end;
        std::string published;
        bool outlives = false;
        bool isClockRight = true;
        bool isKept = true;
    };
    // Removal needs every condition at once: a known end that has passed, a published package
    // without the campaign, no reason to keep it and a synced clock. The first row meets them all;
    // each later row breaks one and keeps the entry.
    const Case cases[] = {
        {"it has ended", past, "summer", false, true, false},
        {"it may come back", future, "summer"},
        {"its end is unknown", "0", "summer"},
        {"it is published", past, "spring"},
        {"nothing is published yet", past, ""},
        {"its offer is still running", past, "summer", true},
        {"the clock may be wrong", past, "summer", false, false},
    };
    CountedRetention retention;
    for (const auto& each : cases) {
        const Kestrun::EventData event{.CampaignId = each.published};
        // A null package means that nothing has arrived yet, which proves nothing about the
        // campaign's absence.
        services.applied.Set(each.published.empty()
                                 ? nullptr
                                 : std::make_shared<const std::vector<Kestrun::EventData>>(1, event));
        retention.outlives = each.outlives;
        services.isClockRight.Set(each.isClockRight);
        // The payload has no count, so the entry is a tombstone. Its end is read from the
        // envelope, which lets tombstones be cleaned up too.
        Begin(Entry("spring", "{}", each.end));
        // The sync is a temporary that is gone after this line, so the removal has to happen
        // within Initialize().
        CampaignPackageProgressSync(*store, services, services, services, {&retention}).Initialize();
        EXPECT_EQ(store->Contains("spring"), each.isKept) << each.why;
    }
}

// Later farms find the entry again.
TEST_F(CampaignProgressStoreTest, AnUnreadableEntryIsLoggedAsAnErrorOnce) {
    CampaignProgressStore::ForgetReportedTombstones();
    const std::string text = "[CampaignProgress] loaded 1 tombstoned envelope(s): spring";
    // The negative creation time makes the envelope itself unreadable, before any codec is asked.
    const std::string save = "{\"spring\":{\"frameworkId\":\"counter\",\"createdUtc\":-1}}";
    Begin(save);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, text));
    // Has to be checked before the second farm begins, because the log keeps all entries and that
    // farm adds the warning.
    EXPECT_FALSE(log.Has(Kiln::LogLevel::Warning, text));
    Begin(save);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, text));
}

} // namespace Quorvel::Tillwick
