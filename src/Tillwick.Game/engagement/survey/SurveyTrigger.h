#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

class MenuSlot;
class PopupHost;
class SurveyGameContext;
class SurveyMoments;
class SurveyPresenter;
class UIState;
struct SurveyDefinition;
struct SurveyEligibilityInput;
struct SurveyRunState;

// After each of the survey's moments, waits until the player pauses, and then for some seconds without any
// input. Only then is the survey shown.
class SurveyTrigger : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    SurveyTrigger(const SurveyDefinition& survey, const SurveyGameContext& context,
                  const SurveyRunState& runState, const SurveyMoments& moments, SurveyPresenter& presenter,
                  const MenuSlot& slot, const UIState& uiState, PopupHost& popups)
        : _survey(survey), _context(context), _runState(runState), _moments(moments), _presenter(presenter),
          _slot(slot), _uiState(uiState), _popups(popups) {}
    void Initialize() override;
    void Dispose() override;

    // Explains to testers why the survey isn't shown now.
    std::string DescribeEligibility() const;

private:
    SurveyEligibilityInput ReadInput() const;
    bool PassesQuickCheck() const;
    void BeginSettling();
    void BeginIdle();

    static constexpr double QuietWindow = 0.5;
    static constexpr double SettleDeadline = 60;

    const SurveyDefinition& _survey;
    const SurveyGameContext& _context;
    const SurveyRunState& _runState;
    const SurveyMoments& _moments;
    SurveyPresenter& _presenter;
    const MenuSlot& _slot;
    const UIState& _uiState;
    PopupHost& _popups;
    Kiln::Subscription _attempt; // the wait that follows the latest of the survey's moments
    Kiln::Subscription _listening;
};

} // namespace Quorvel::Tillwick
