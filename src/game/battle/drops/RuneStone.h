/*
 * Holds the piece of equipment that a dropped rune stands for, next to the image that shows it.
 * LayoutWithRuneData stores the shared piece, and equipment() gives it back, null until then.
 */
#pragma once

#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

class CharacterEquipmentInstance;

// The picture of a dropped piece of equipment.
class RuneStone : public Component {
public:
	Ref<Image> stoneImage;

	void LayoutWithRuneData(std::shared_ptr<const CharacterEquipmentInstance> piece) { equipment_ = std::move(piece); }
	const std::shared_ptr<const CharacterEquipmentInstance>& equipment() const { return equipment_; }

	void List(Members& m) override { m("stoneImage", stoneImage); }

private:
	std::shared_ptr<const CharacterEquipmentInstance> equipment_;
};

} // namespace critters
