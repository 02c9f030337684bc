#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/texts/IDevanagariShaping.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <memory>
#include <unordered_map>

namespace Quorvel::Tillwick {

// Texts by key, in the current language.
using Texts = std::unordered_map<std::string, std::string>;
// A key's text comes from the first of these that has the key.
using TextSources = std::vector<std::shared_ptr<const Texts>>;

// Finds texts by key, for the whole game or for one event. An event may have some texts of its own.
class LocalizationService : public ILocalizationService, public Kiln::IDisposable {
public:
    // The shaping is that of the current language, or null.
    LocalizationService(TextSources sources, const IDevanagariShaping* shaping)
        : _sources(std::move(sources)), _shaping(shaping) {}

    // Raises an error if the key is unknown, or if an argument of the text is missing. The key "none" returns
    // an empty text.
    std::string Text(const std::string& key,
                     const std::vector<Kiln::FormatValue>& arguments = {}) const override;
    std::string PlainText(const std::string& key,
                          const std::vector<Kiln::FormatValue>& arguments = {}) const override;
    std::string ToPlainText(const std::string& text) const override;

    // Switches to the texts of another language.
    void RefreshFrom(TextSources sources, const IDevanagariShaping* shaping);
    // The subscription ends with this service.
    void TrackSubscription(Kiln::Subscription subscription) { _subscriptions.Add(std::move(subscription)); }
    void Dispose() override { _subscriptions.End(); }

private:
    const std::string& Find(const std::string& key, const std::vector<Kiln::FormatValue>& arguments) const;

    TextSources _sources;
    const IDevanagariShaping* _shaping;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
