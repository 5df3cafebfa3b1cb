/*
 * Fills a vector with new card controllers by asking the ViewControllerFactory for them one at a
 * time. The three kinds of card differ only in the factory method that they pass to Repeat.
 */
#include "game/ui/controllers/CardFactory.h"

#include "game/ui/controllers/ViewControllerFactory.h"

namespace critters {

namespace {

template<class MakeCard>
auto Repeat(int count, MakeCard makeCard) {
	// The element type follows from what makeCard returns. A count of zero or less gives an empty
	// vector.
	std::vector<decltype(makeCard())> cards;
	std::generate_n(std::back_inserter(cards), count, makeCard);
	return cards;
}

} // namespace

std::vector<std::shared_ptr<CharacterCardViewController>> CardFactory::CreateCharacterCards(int cardsCount) {
	return Repeat(cardsCount, [this] { return viewControllerFactory.CreateCharacterCard(); });
}

std::vector<std::shared_ptr<EquipmentCardViewController>> CardFactory::CreateEquipmentCards(int cardsCount) {
	return Repeat(cardsCount, [this] { return viewControllerFactory.CreateEquipmentCard(); });
}

std::vector<std::shared_ptr<ItemCardViewController>> CardFactory::CreateItemCards(int cardsCount) {
	return Repeat(cardsCount, [this] { return viewControllerFactory.CreateItemCard(); });
}

} // namespace critters
