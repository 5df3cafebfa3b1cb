/*
 * Adds the layout, input and widget components to ComponentTypes, each under a name given as text.
 * A component that templates are to use by name needs a line here.
 */
#include "velmora/engine/ui/InterfaceComponents.h"

#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Column.h"
#include "velmora/engine/ui/ContentSize.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/Dropdown.h"
#include "velmora/engine/ui/Grid.h"
#include "velmora/engine/ui/Ratio.h"
#include "velmora/engine/ui/RecyclingGrid.h"
#include "velmora/engine/ui/Row.h"
#include "velmora/engine/ui/ScreenKeyboard.h"
#include "velmora/engine/ui/SizeHint.h"
#include "velmora/engine/ui/Slider.h"
#include "velmora/engine/ui/Touchable.h"

namespace velmora {

void RegisterInterfaceComponents() {
	// Some types come in through other headers, Rectangle through Grid.h and Toggle through
	// Dropdown.h, so removing an include can break a line that doesn't seem to need it.
	ComponentTypes::Add<Rectangle>("Rectangle");
	// The bases LayoutGroup and LineLayout are absent: they are abstract, and only the classes
	// built on them can be created.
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
