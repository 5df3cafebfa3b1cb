#include "kit/OnlineFixture.h"
#include "velmora/base/json/Json.h"
#include "velmora/engine/net/HttpResponse.h"
#include "velmora/engine/scene/Object.h"

// A host may name its classes as it likes. The linker merges inline functions of equal names without a word, so a class
// of the SDK outside its namespace would run the destructor of the host's, or the other way round.
#define HOSTS_OWN(Name)                         \
	struct Name {                               \
		std::vector<Name> parts;                \
		std::string text = "the host's " #Name; \
		virtual ~Name() { text.clear(); }       \
	}

HOSTS_OWN(JsonValue);
HOSTS_OWN(Device);
HOSTS_OWN(Object);
HOSTS_OWN(World);
HOSTS_OWN(HttpResponse);
HOSTS_OWN(Component);
HOSTS_OWN(Sprite);
HOSTS_OWN(Window);
HOSTS_OWN(Random);
HOSTS_OWN(Tween);

namespace {

template<class Own>
std::string TextOfCopy() {
	Own whole;
	whole.parts.resize(2);
	const Own copy = whole;
	return copy.parts.back().text;
}

class OwnNames : public OnlineFixture {};

} // namespace

TEST_F(OwnNames, StayTheHostsBesideTheRunningPlatform) {
	SignIn();
	velmora::Object::Make("Theirs").Destroy();
	EXPECT_EQ(velmora::JsonValue::Parse("[1, [2]]").items().size(), 2U);

	EXPECT_EQ(TextOfCopy<::JsonValue>(), "the host's JsonValue");
	EXPECT_EQ(TextOfCopy<::Device>(), "the host's Device");
	EXPECT_EQ(TextOfCopy<::Object>(), "the host's Object");
	EXPECT_EQ(TextOfCopy<::World>(), "the host's World");
	EXPECT_EQ(TextOfCopy<::HttpResponse>(), "the host's HttpResponse");
	EXPECT_EQ(TextOfCopy<::Component>(), "the host's Component");
	EXPECT_EQ(TextOfCopy<::Sprite>(), "the host's Sprite");
	EXPECT_EQ(TextOfCopy<::Window>(), "the host's Window");
	EXPECT_EQ(TextOfCopy<::Random>(), "the host's Random");
	EXPECT_EQ(TextOfCopy<::Tween>(), "the host's Tween");
}
