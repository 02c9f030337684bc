#pragma once

#include <map>

namespace Quorvel::Tillwick {

// What the consent platform asks about.
enum class ConsentType {
    AdStorage,
    AnalyticsStorage,
    AdUserData,
    AdPersonalization,
    DoNotSell, // what partners know may not be passed on
};

// The Korean terms, in the order in which they are shown.
enum class KoreaConsentResults {
    TermsOfUse,
    CollectionOfPersonalData,
    InternationalTransfer,
    AdsConsent,
    Over16
};

// What the player has said to each question. There are no answers while nobody has asked.
template <class Question> using ConsentAnswers = std::map<Question, bool>;

// Nobody agrees to what they weren't asked.
template <class Question> bool IsGranted(const ConsentAnswers<Question>& answers, Question question) {
    const auto answer = answers.find(question);
    return answer != answers.end() && answer->second;
}

} // namespace Quorvel::Tillwick
