#pragma once

#include "engine/picture/Image.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

// A row of stars, of which a rank fills the first ones and leaves the others hollow. Rank 0 fills one.
class RankStars final : public Component {
public:
	void Show(std::int32_t rank);

	void List(Members& m) override { m("stars", stars)("filledStar", filledStar)("emptyStar", emptyStar); }

private:
	std::vector<Ref<Image>> stars;
	Sprite filledStar;
	Sprite emptyStar;
};

// For cards, which have no room for hollow stars.
void ShowEarnedStars(const std::vector<Ref<Object>>& stars, std::int32_t rank);
