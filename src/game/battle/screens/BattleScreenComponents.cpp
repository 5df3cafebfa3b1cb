/*
 * Registers the component type of the speech bubble under its class name.
 */
#include "engine/scene/ComponentTypes.h"
#include "game/battle/screens/ConversationBubble.h"

void RegisterBattleScreenComponents() { ComponentTypes::Add<ConversationBubble>("ConversationBubble"); }
