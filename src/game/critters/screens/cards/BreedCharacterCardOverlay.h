#pragma once

#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Image;
class Label;
} // namespace velmora

namespace critters {

class NewCharacterHandler;

// Darkens the card of a critter that has bred recently, and shows a countdown until it can breed again.
class BreedCharacterCardOverlay final : public Component {
public:
	void Setup(const NewCharacterHandler& critter, TimeSpan totalTime);

	void List(Members& m) override;
	void OnUpdate() override;

private:
	void Draw();

	Ref<Image> breedingOverlay;
	Ref<Label> breedingText;
	TimeSpan breedingTimeRemaining;
	TimeSpan totalBreedingTime;
};

} // namespace critters
