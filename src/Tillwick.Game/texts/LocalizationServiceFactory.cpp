/*
 * Builds a service from the parsed texts and gives it new sources after each language change. For
 * a location, a map of its own texts comes before the full table, so the lookup reaches it first
 * and falls back to the general text.
 */
#include "Tillwick.Game/texts/LocalizationServiceFactory.h"

namespace Quorvel::Tillwick {

std::shared_ptr<LocalizationService>
LocalizationServiceFactory::Create(const EventConfig* eventConfig) const {
    // Each service keeps the location it was made for.
    const Location location = eventConfig ? Location(eventConfig->Location) : std::nullopt;
    // The alias lets the callback below capture the parser itself instead of this, so the callback
    // does not need the factory to stay alive.
    auto& parsing = _textSourceFactory;
    const auto service =
        std::make_shared<LocalizationService>(BuildSources(parsing, location), parsing.Shaping());
    // The service is captured by reference because it holds this subscription itself; a shared
    // pointer here could keep it alive in a circle.
    service->TrackSubscription(
        _languageService.OnLanguageChanged().Subscribe([&parsing, &service = *service, location](bool) {
            service.RefreshFrom(BuildSources(parsing, location), parsing.Shaping());
        }));
    return service;
}

TextSources LocalizationServiceFactory::BuildSources(LocalizationParsingService& textSourceFactory,
                                                     const Location& location) {
    const auto texts = textSourceFactory.ParseLocalization("texts", "textsOverwrite");
    if (!location) return {texts};
    return {std::make_shared<const Texts>(EventLocationTexts(*texts, *location)), texts};
}

Texts LocalizationServiceFactory::EventLocationTexts(const Texts& texts, const std::string& location) {
    // The closing dot keeps the location "Beach" from also taking the keys of "Beach2".
    const std::string prefix = EventLocationPrefix + location + ".";
    Texts result;
    for (const auto& [key, text] : texts)
        if (key.starts_with(prefix)) result.emplace(key.substr(prefix.size()), text);
    return result;
}

} // namespace Quorvel::Tillwick
