#include "engine/scene/ComponentTypes.h"
#include "game/ui/controllers/UIParent.h"
#include "game/ui/widgets/AspectRatioHelper.h"
#include "game/ui/widgets/TypeWriterEffect.h"

void RegisterUiComponents() {
	ComponentTypes::Add<UIParent>("UIParent");
	ComponentTypes::Add<AspectRatioHelper>("AspectRatioHelper");
	ComponentTypes::Add<TypeWriterEffect>("TypeWriterEffect");
}
