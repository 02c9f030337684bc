/*
 * Writes a product and the coupon it was sold with into one JSON object, and reads the two back
 * separately. The coupon has a field of its own, which Deserialize passes over, so a damaged
 * coupon doesn't cost the player the product. Both readers turn an exception into an empty result,
 * so callers must check what they get.
 */
#include "Tillwick.Game/shop/store/IapItemConverter.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

namespace Quorvel::Tillwick::IapItemConverter {

using Kiln::Json;

namespace {

Json ToJSON(const Reward& reward) {
    auto json = Json::Object({{"Type", Kiln::EnumText(reward.Type)}, {"Amount", reward.Amount.ToString()}});
    // A missing and an empty PlotName are both left out, so either comes back from ToReward as
    // unset.
    if (reward.PlotName && !reward.PlotName->empty()) json.Add("PlotName", *reward.PlotName);
    return json;
}

Reward ToReward(const Json& json) {
    using namespace JSONExtracting;
    Reward reward;
    // A reward without a type or an amount isn't an error: it is read as type "none" with an
    // amount of zero.
    reward.Type = Kiln::ParseEnum<RewardType>(asString(json, "Type", [] { return "none"; }));
    reward.Amount = asBigDouble(json, "Amount", [] { return BigDouble::ZERO; });
    if (const auto* name = json.Find("PlotName")) reward.PlotName = name->Text();
    return reward;
}

std::shared_ptr<IAPItem> ToItem(const Json& json) {
    using namespace JSONExtracting;
    // BundleId is the one field that must be there. The others fall back to defaults, so a text
    // that lacks some of them can still be read.
    if (!json.Has("BundleId")) return nullptr;
    const auto text = [&json](const char* name, const char* orDefault) {
        return asString(json, name, [orDefault] { return orDefault; });
    };
    const auto item = std::make_shared<IAPItem>();
    item->BundleId = text("BundleId", "");
    item->StoreProductId = text("StoreProductId", "");
    item->IAPType = IAPItem::toIAPType(text("IAPType", "consumable"));
    item->Name = text("Name", "");
    item->SaleId = text("SaleId", "");
    // Stays unset if the field is missing, which keeps "not given" apart from an explicit 0.
    // Serialize writes a 0 too.
    if (json.Has("NoAdsGems")) item->NoAdsGems = asInt(json, "NoAdsGems", [] { return 0; });
    if (const auto* reward = json.Find("Reward")) item->Reward = ToReward(*reward);
    if (const auto* rewards = json.Find("ExtraRewards"))
        for (const auto& reward : rewards->Items())
            item->ExtraRewards.push_back(ToReward(reward));
    return item;
}

} // namespace

std::string Serialize(const IAPItem& item, const std::optional<CouponGrant>& coupon) {
    Json extras(Json::Kind::Array);
    for (const auto& reward : item.ExtraRewards)
        extras.Add(ToJSON(reward));
    auto json = Json::Object({{"BundleId", item.BundleId},
                              {"StoreProductId", item.StoreProductId},
                              {"IAPType", Kiln::EnumText(item.IAPType)},
                              {"Name", item.Name},
                              {"Reward", ToJSON(item.Reward)},
                              {"ExtraRewards", std::move(extras)}});
    // ToItem reads a missing SaleId as empty, so leaving it out loses nothing.
    if (!item.SaleId.empty()) json.Add("SaleId", item.SaleId);
    if (item.NoAdsGems) json.Add("NoAdsGems", *item.NoAdsGems);
    if (coupon) json.Add(CouponStampField, coupon->ToJSON());
    return json.PrintSave();
}

std::shared_ptr<IAPItem> Deserialize(const std::string& text) {
    if (text.empty()) return nullptr;
    try {
        return ToItem(Json::ParseSave(text));
    } catch (const std::exception& error) {
        Debug::LogErrorFormat("[Purchase] IapItemConverter.Deserialize failed — {0}\n{1}", error.what(),
                              Kiln::ErrorText(std::current_exception()));
        return nullptr;
    }
}

std::optional<CouponGrant> DeserializeCouponGrant(const std::string& text) {
    if (text.empty()) return std::nullopt;
    try {
        const auto json = Json::ParseSave(text);
        const auto* stamp = json.Find(CouponStampField);
        // A sale without a coupon is normal and isn't logged, unlike a stamp that is there but
        // can't be understood. The caller gets nullopt for both.
        if (!stamp) return std::nullopt;
        const auto grant = CouponGrant::FromJSON(*stamp);
        if (!grant)
            Debug::LogErrorFormat("[Purchase] Malformed coupon stamp, granting base: {0}",
                                  stamp->PrintSave());
        return grant;
    } catch (const std::exception& error) {
        Debug::LogErrorFormat("[Purchase] Coupon stamp could not be read, granting base — {0}\n{1}",
                              error.what(), Kiln::ErrorText(std::current_exception()));
        return std::nullopt;
    }
}

} // namespace Quorvel::Tillwick::IapItemConverter
