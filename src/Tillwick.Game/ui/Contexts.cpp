/*
 * Offers game objects to views as models through one template. Each context names the service to
 * inject and a function that gets the model from it, and TypedModel calls that function anew each
 * time, so nothing is cached.
 */
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "UIReference/UIReferenceModel.h"

// Components through which views find the game's services and records.
namespace Quorvel::Tillwick {

namespace {

// Gives views what Find returns for a service.
template <class Model, class Service, Model* (*Find)(Service&)>
class ServiceContext : public UIReferenceModel<Model> {
public:
    Model* TypedModel() override { return Find(*_service); }

private:
    Kiln::Need<Service> _service{*this};
};

// The service is itself the model here, so the function only takes its address.
PlayerXp* ItsXp(PlayerXp& xp) { return &xp; }
class PlayerXpContext : public ServiceContext<PlayerXp, PlayerXp, ItsXp> {};
const Kiln::Listed<PlayerXpContext> playerXp;

PlayerData* ItsPlayer(PlayerData& player) { return &player; }
class PlayerDataContext : public ServiceContext<PlayerData, PlayerData, ItsPlayer> {};
const Kiln::Listed<PlayerDataContext> playerData;

// The features are reached through the player's record, which is what gets injected; the view
// receives a plain pointer and must not delete it.
GameFeatures* ItsFeatures(PlayerData& player) { return player.Features.get(); }
class GameFeaturesContext : public ServiceContext<GameFeatures, PlayerData, ItsFeatures> {};
const Kiln::Listed<GameFeaturesContext> gameFeatures;

} // namespace

} // namespace Quorvel::Tillwick
