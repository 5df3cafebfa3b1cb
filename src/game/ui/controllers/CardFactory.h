#pragma once

#include "velmora/base/Owned.h"

#include <vector>

namespace critters {

class CharacterCardViewController;
class EquipmentCardViewController;
class ItemCardViewController;
class ViewControllerFactory;

// Creates cards in batches, for screens that show many at once. The caller loads them, usually with the MassLoader.
class CardFactory : public Owned {
public:
	explicit CardFactory(ViewControllerFactory& viewControllerFactory) : viewControllerFactory(viewControllerFactory) {}

	std::vector<std::shared_ptr<CharacterCardViewController>> CreateCharacterCards(int cardsCount);
	std::vector<std::shared_ptr<EquipmentCardViewController>> CreateEquipmentCards(int cardsCount);
	std::vector<std::shared_ptr<ItemCardViewController>> CreateItemCards(int cardsCount);

private:
	ViewControllerFactory& viewControllerFactory;
};

} // namespace critters
