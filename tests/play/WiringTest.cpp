#include "kit/TestPlayer.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/injection/ScopeValidation.h"

#include <gtest/gtest.h>

TEST(WiringTest, EveryRegistrationOfTheAppAndOfTheGameCanBeResolved) {
	TestPlayer player(PreparedSave::MiddleGame);
	EXPECT_EQ(ValidateScope(player.scope()), std::vector<std::string>());
}

TEST(WiringTest, AMissingDependencyIsNamed) {
	struct Engine : Owned {};
	struct Car : Owned {
		explicit Car(Engine&) {}
	};
	const auto outer = Make<Scope>();
	outer->Singleton<Car>();
	const auto problems = ValidateScope(*Make<Scope>(outer));
	ASSERT_EQ(problems.size(), 1u);
	EXPECT_TRUE(problems[0].contains("Engine") && problems[0].contains("Car")) << problems[0];
}
