#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/rules/Rarity.h"

class Image;
class Label;

// The name of a rarity on a pill of its colour.
class RarityTag final : public Component {
public:
	void Show(Rarity rarity);

	void List(Members& m) override;

private:
	Ref<Image> pill;
	Ref<Label> label;
};
