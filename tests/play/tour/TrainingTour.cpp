#include "game/dungeons/DungeonsRepository.h"
#include "game/party/screens/management/AdvancedPartyManagementPopupViewController.h"
#include "game/rules/UIButtonIcon.h"
#include "play/tour/Tour.h"
#include "play/training/CritterPicking.h"
#include "velmora/platform/localization/Localizer.h"

namespace {

std::shared_ptr<NewCharacterHandler> Leader(TestPlayer& player) {
	return player.Get<IRosterReader>().GetPartyMember(0);
}

void OfferTreats(TestPlayer& player) {
	TapCard(player, "pupil");
	player.Tap("ConsumableCell[0]");
}

void AddPupil(SaveBuilder& save) {
	save.SetAmount(ItemType::XpConsumable1, 0);
	AddReserve(save, "pupil", "elephant_turtle", 31, 5);
}

void AddCouple(SaveBuilder& save) {
	AddReserve(save, "mum", "fox_owl", 40, 5).SetGender(Gender::Female);
	AddReserve(save, "dad", "bee_pig", 40, 5).SetGender(Gender::Male);
}

void ChooseCouple(TestPlayer& player) {
	TapCard(player, "mum");
	TapCard(player, "dad");
	player.Wait(2);
}

void Evolve(TestPlayer& player) { player.Get<PopupFactory>().CreateCharacterEvolutionPopup(false, Leader(player)); }

void WaitForTheRows(TestPlayer& player) { player.Wait(3); }

void RaiseSkill(TestPlayer& player) {
	player.Get<PopupFactory>().CreateSkillUpPopup(
		PopupShowBehavior::None, Leader(player)->skills()[0], Leader(player), 0, false);
}

void RankUp(TestPlayer& player) {
	player.Get<PopupFactory>().CreateRankUpPopup(PopupShowBehavior::None, Leader(player));
}

void ExplainEvolution(TestPlayer& player) { player.Get<PopupFactory>().CreateEvolutionGuidePopup(); }

template<class Controller>
void ManageParty(TestPlayer& player) {
	const std::shared_ptr<IPartyProvider> party = player.scope().Get<IRosterReader>();
	player.Get<PopupFactory>().Push<Controller>(PopupFactory::DefaultPresentationArgs, party);
}

void DismissSomebody(TestPlayer& player) { player.Tap("Places/Slot5"); }

void SelectParty(TestPlayer& player) {
	player.Get<PopupFactory>().CreatePartySelection(player.scope().Get<IRosterReader>(),
		Localizer::Localize("battle_label"), UIButtonIcon::DungeonTicket2, {},
		player.Get<DungeonsRepository>().dungeonConfigMap.At("iron_wardrobe"));
}

constexpr const char* Training = "CharacterUpgradeEvolutionMenuPopupView";

const TourStops training{
	{.name = "TrainingChoice", .shows = Training, .tap = "MenuTabView/Train"},
	{.name = "TrainingLevel",
		.shows = Training,
		.tap = "MenuTabView/Train",
		.pose = OfferTreats,
		.prepare = AddPupil,
		.isMain = true},
	{.name = "TrainingEvolution", .shows = "CharacterEvolutionPopupView", .open = Evolve, .pose = WaitForTheRows},
	{.name = "TrainingSkillUp", .shows = "SkillUpPopupView", .open = RaiseSkill},
	{.name = "TrainingRankUp", .shows = "RankUpPopupView", .open = RankUp},
	{.name = "TrainingGuide", .shows = "EvolutionGuidePopupView", .open = ExplainEvolution},
	{.name = "NestEmpty", .shows = "BreedingView", .tap = "MenuTabView/Breed"},
	{.name = "Nest",
		.shows = "BreedingView",
		.tap = "MenuTabView/Breed",
		.pose = ChooseCouple,
		.prepare = AddCouple,
		.isMain = true},
	{.name = "PartyAdvanced",
		.shows = "AdvancedPartyManagementPopupView",
		.open = ManageParty<AdvancedPartyManagementPopupViewController>,
		.pose = DismissSomebody,
		.isMain = true},
	{.name = "PartyPlain",
		.shows = "PartyManagementPopupView",
		.open = ManageParty<PartyManagementPopupViewController>,
		.pose = DismissSomebody},
	{.name = "PartyAutoSwap",
		.shows = "AutoSwapPartyManagementPopupView",
		.open = ManageParty<AutoSwapPartyManagementPopupViewController>},
	{.name = "PartySelection", .shows = "PartySelectPopupView", .open = SelectParty, .isMain = true},
};

} // namespace
