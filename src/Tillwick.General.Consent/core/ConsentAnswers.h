#pragma once

#include <map>

namespace Quorvel::Tillwick {

// The kinds of consents that the platform asks for.
enum class ConsentType {
    AdStorage,
    AnalyticsStorage,
    AdUserData,
    AdPersonalization,
    DoNotSell, // partners may not pass on the player's data
};

// The Korean terms, in the order in which they are shown.
enum class KoreaConsentResults {
    TermsOfUse,
    CollectionOfPersonalData,
    InternationalTransfer,
    AdsConsent,
    Over16
};

// The player's answer to each question, without those that weren't asked.
template <class Question> using ConsentAnswers = std::map<Question, bool>;

// Questions that weren't asked count as refused.
template <class Question> bool IsGranted(const ConsentAnswers<Question>& answers, Question question) {
    const auto answer = answers.find(question);
    return answer != answers.end() && answer->second;
}

} // namespace Quorvel::Tillwick
