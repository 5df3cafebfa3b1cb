/*
 * Enters the layout and widget classes in ComponentTypes, each under a text equal to its class
 * name. The text is independent of the class: renaming a class in C++ leaves the registered name
 * as it is, and editing the text changes the name even though the class stays the same. A new
 * component of the interface needs its own line here, besides its header, to be registered with
 * the others.
 */
#include "engine/ui/InterfaceComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Column.h"
#include "engine/ui/ContentSize.h"
#include "engine/ui/CustomEventSystem.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Ratio.h"
#include "engine/ui/RecyclingGrid.h"
#include "engine/ui/Row.h"
#include "engine/ui/ScreenKeyboard.h"
#include "engine/ui/SizeHint.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Touchable.h"

namespace velmora {

void RegisterInterfaceComponents() {
	ComponentTypes::Add<Rectangle>("Rectangle");
	ComponentTypes::Add<Row>("Row");
	ComponentTypes::Add<Column>("Column");
	ComponentTypes::Add<Grid>("Grid");
	ComponentTypes::Add<ContentSize>("ContentSize");
	ComponentTypes::Add<SizeHint>("SizeHint");
	ComponentTypes::Add<Ratio>("Ratio");
	ComponentTypes::Add<Touchable>("Touchable");
	ComponentTypes::Add<EventSystem>("EventSystem");
	ComponentTypes::Add<CustomEventSystem>("CustomEventSystem");
	ComponentTypes::Add<Button>("Button");
	ComponentTypes::Add<Toggle>("Toggle");
	ComponentTypes::Add<Slider>("Slider");
	ComponentTypes::Add<Dropdown>("Dropdown");
	ComponentTypes::Add<TextInput>("TextInput");
	ComponentTypes::Add<ScreenKeyboardView>("ScreenKeyboardView");
	ComponentTypes::Add<ScrollView>("ScrollView");
	ComponentTypes::Add<Scroller>("Scroller");
	ComponentTypes::Add<RecyclingGrid>("RecyclingGrid");
}

} // namespace velmora
