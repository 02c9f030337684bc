#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/texts/IDevanagariShaping.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <memory>
#include <unordered_map>

namespace Quorvel::Tillwick {

// Texts by key. They are in the current language, and read anew for another one.
using Texts = std::unordered_map<std::string, std::string>;
// The first one that has a key gives its text.
using TextSources = std::vector<std::shared_ptr<const Texts>>;

// The texts for the whole game, or those for one event, which may have some of its own.
class LocalizationService : public ILocalizationService, public Kiln::IDisposable {
public:
    // The shaping is that of the current language, or null.
    LocalizationService(TextSources sources, const IDevanagariShaping* shaping)
        : _sources(std::move(sources)), _shaping(shaping) {}

    // An unknown key is an error, and so is a text that asks for an argument that isn't there. The key "none"
    // stands for no text.
    std::string Text(const std::string& key,
                     const std::vector<Kiln::FormatValue>& arguments = {}) const override;
    std::string PlainText(const std::string& key,
                          const std::vector<Kiln::FormatValue>& arguments = {}) const override;
    std::string ToPlainText(const std::string& text) const override;

    // Goes on with the texts of another language.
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
