/*
 * Declares the waiting, active and ended states of a chain offer, which work on the
 * ChainOfferManager as their target. The two ended states share one base: its OnActivate runs the
 * steps of ending, and End fills in what differs between a completed and an expired chain. UI,
 * analytics and writer are held as references, so they must outlive the states.
 */
#pragma once

#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferMachine.h"
#include "Tillwick.Game/offers/chain/progress/ChainProgressWriter.h"
#include "Tillwick.Game/ui/UIState.h"

// The states of ChainOfferMachine.
namespace Quorvel::Tillwick {

using ChainOfferState = BaseState<ChainOfferStateType, ChainOfferManager*>;

// Leaves for Active as soon as the manager has a current chain.
class ChainOfferNoInstanceState : public ChainOfferState {
    void OnActivate() override;
    void OnChanged();
};

class ChainOfferActiveState : public ChainOfferState {
    void OnActivate() override;
    void OnChanged();
};

// Reports the chain's end, and drops the chain when its popup is closed.
class ChainOfferEndedState : public ChainOfferState {
protected:
    ChainOfferEndedState(UIState& ui, const ChainOfferAnalytics& analytics, ChainProgressWriter& writer)
        : Ui(ui), Analytics(analytics), Writer(writer) {}
    void OnActivate() override;
    // Called at activation, before the chain is announced as ended; reports the end and saves that
    // it was reported.
    virtual void End(const ChainOfferProgress::Pointer& chain) = 0;

    UIState& Ui;
    const ChainOfferAnalytics& Analytics;
    ChainProgressWriter& Writer;
};

class ChainOfferCompletedState : public ChainOfferEndedState {
public:
    ChainOfferCompletedState(UIState& ui, const ChainOfferAnalytics& analytics, ChainProgressWriter& writer)
        : ChainOfferEndedState(ui, analytics, writer) {}

private:
    void End(const ChainOfferProgress::Pointer& chain) override;
};

// Closes the popup, but not while the player is paying there.
class ChainOfferExpiredState : public ChainOfferEndedState {
public:
    ChainOfferExpiredState(UIState& ui, const ChainOfferAnalytics& analytics, ChainProgressWriter& writer,
                           const ChainOfferGameContext& context)
        : ChainOfferEndedState(ui, analytics, writer), _context(context) {}

private:
    // Runs the base version first, then starts watching for an idle popup.
    void OnActivate() override;
    void End(const ChainOfferProgress::Pointer& chain) override;
    void CloseIdleWindow();

    const ChainOfferGameContext& _context;
};

} // namespace Quorvel::Tillwick
