#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"

#include <string>
#include <vector>

class Image;
struct CharacterInformation;

// Gives an egg, or a piece of its shell, the colours of a species: the belly's for the shell, the accent for the spots.
// They stand in "eggs.csv". A merge has the shell of its first ancestor and the spots of all in turn.
class Egg final : public Component {
public:
	void Paint(const CharacterInformation& species);
	// Ids without a row are passed over; with none left, the egg is plain.
	void Paint(const std::vector<std::string>& ancestorIds);

	void List(Members& m) override;

private:
	Ref<Image> shell;
	std::vector<Ref<Image>> spots;
};
