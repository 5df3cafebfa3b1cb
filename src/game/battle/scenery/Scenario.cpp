/*
 * Keeps the road props of one scenery: it notes where the chest and the portals start, then shows,
 * moves and hides them on request. OnCreated has to run before the other methods, because
 * ShowChest and ShowPortal place their prop relative to the noted positions, whatever MoveProps
 * has done since. Critters handed to Register are disposed when the scenery is.
 */
#include "game/battle/scenery/Scenario.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/events/SoundEvents.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

namespace {

constexpr float EntryPortalDistance = 4;
constexpr double ChestBounceSeconds = 0.45;
constexpr float ChestBounce = 0.25f;

} // namespace

void Scenario::List(Members& m) {
	m("scenarioType", scenarioType)("stage", stage)("portalEnter", portalEnter)("portalExit", portalExit);
	m("chest", chest)("chestScale", chestScale)("chestCampaign", chestCampaign)("chestCampaignOpen", chestCampaignOpen);
	m("chestFarm", chestFarm)("chestFarmOpen", chestFarmOpen);
}

void Scenario::OnCreated() {
	chestStart = chest->object().transform().position();
	startingEntryPortalLocalPosition = portalEnter->transform().position();
	startingExitPortalLocalPosition = portalExit->transform().position();
	chest->object().transform().SetScale({chestScale, chestScale, 1});
	chest->object().SetActive(IsChestActive());
	portalEnter->SetActive(scenarioType == ScenarioType::PortalEntrance);
	portalExit->SetActive(scenarioType == ScenarioType::PortalExit);
}

void Scenario::ShowChest(bool bossChest, float offsetX) {
	chest->object().transform().SetPosition(chestStart + Vector3{offsetX, 0});
	chest->object().SetActive(true);
	chest->SetSprite(bossChest ? chestCampaign : chestFarm);
}

void Scenario::OpenChest(bool bossChest) {
	chest->SetSprite(bossChest ? chestCampaignOpen : chestFarmOpen);
	// The chest is squeezed sideways while it stretches upwards, in proportion to its scale: at
	// 0.12 the punch is -0.015 in x and 0.03 in y.
	Punch(chest->object(), Property::Scale, Vector3{-0.5f, 1} * (ChestBounce * chestScale), ChestBounceSeconds, 7);
	if (auto* sparkle = chest->object().FindInChildren<ParticleSystem>()) sparkle->Play();
	PlayGameplaySoundEvent::Trigger(GameplaySound::Chest);
}

void Scenario::HideChest() { chest->object().SetActive(false); }

void Scenario::ShowPortal(bool entry) {
	Object& portal = entry ? *portalEnter : *portalExit;
	// The entry goes 4 to the right of its start, the exit exactly to its start.
	portal.transform().SetPosition(
		entry ? startingEntryPortalLocalPosition + Vector3{EntryPortalDistance, 0} : startingExitPortalLocalPosition);
	portal.SetActive(true);
}

// Hidden props move too, which does no harm, as showing one places it anew.
void Scenario::MoveProps(float distance) {
	for (Object* prop : {portalEnter.get(), portalExit.get(), &chest->object()})
		prop->transform().SetPosition(prop->transform().position() - Vector3{distance, 0});
}

float Scenario::RandomSeed() {
	// The optional tells a drawn seed of 0 from one not drawn yet.
	if (!randomSeed) randomSeed = Random::Value();
	return *randomSeed;
}

std::shared_ptr<NewCharacterHandler> Scenario::Register(std::shared_ptr<NewCharacterHandler> data) {
	disposables.Add(data);
	return data;
}

} // namespace critters
