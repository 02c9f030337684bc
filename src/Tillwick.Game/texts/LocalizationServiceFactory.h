#pragma once

#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/texts/LocalizationParsingService.h"

#include <optional>

namespace Quorvel::Tillwick {

// Creates the services for the game's texts and for those of an event: the key
// "EventLocation.Beach.Plots.Corn" replaces "Plots.Corn" in all events at that location. They follow the
// player's language.
class LocalizationServiceFactory {
public:
    static constexpr const char* EventLocationPrefix = "EventLocation.";

    // With an eventConfig, Create makes the texts of that event.
    LocalizationServiceFactory(LocalizationParsingService& textSourceFactory,
                               const ILanguageService& languageService, const EventConfig* eventConfig)
        : _textSourceFactory(textSourceFactory), _languageService(languageService),
          _eventConfig(eventConfig) {}

    std::shared_ptr<LocalizationService> Create() const { return Create(_eventConfig); }
    std::shared_ptr<LocalizationService> Create(const EventConfig& eventConfig) const {
        return Create(&eventConfig);
    }

    // Returns the texts that only one location has, by keys without the prefix.
    static Texts EventLocationTexts(const Texts& texts, const std::string& location);

private:
    using Location = std::optional<std::string>;

    std::shared_ptr<LocalizationService> Create(const EventConfig* eventConfig) const;
    static TextSources BuildSources(LocalizationParsingService& textSourceFactory, const Location& location);

    LocalizationParsingService& _textSourceFactory;
    const ILanguageService& _languageService;
    const EventConfig* _eventConfig;
};

} // namespace Quorvel::Tillwick
