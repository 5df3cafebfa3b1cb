#pragma once

#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

// A row of stars that shows a rank. Rank 0 is one filled star; the remaining ones are hollow.
class RankStars final : public Component {
public:
	void Show(std::int32_t rank);

	void List(Members& m) override { m("stars", stars)("filledStar", filledStar)("emptyStar", emptyStar); }

private:
	std::vector<Ref<Image>> stars;
	Sprite filledStar;
	Sprite emptyStar;
};

// For cards, which show only the filled stars.
void ShowEarnedStars(const std::vector<Ref<Object>>& stars, std::int32_t rank);

} // namespace critters
