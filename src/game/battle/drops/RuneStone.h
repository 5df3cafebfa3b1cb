#pragma once

#include "engine/picture/Image.h"
#include "engine/scene/ReferenceDescriptor.h"

class CharacterEquipmentInstance;

// Stands for a piece of equipment that has dropped.
class RuneStone : public Component {
public:
	Ref<Image> stoneImage;

	void LayoutWithRuneData(std::shared_ptr<const CharacterEquipmentInstance> piece) { equipment_ = std::move(piece); }
	const std::shared_ptr<const CharacterEquipmentInstance>& equipment() const { return equipment_; }

	void List(Members& m) override { m("stoneImage", stoneImage); }

private:
	std::shared_ptr<const CharacterEquipmentInstance> equipment_;
};
