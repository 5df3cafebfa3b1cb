/*
 * Capitalizes the first letter of a text and letters that follow a sentence end and white space.
 */
#include "velmora/base/text/Sentences.h"

#include <gtest/gtest.h>

TEST(Sentences, BeginWithACapital) {
	// A point without a space after it starts no sentence, a leading space leaves the text as it
	// is, and é is not changed.
	const std::pair<const char*, const char*> cases[] = {
		{"hits. then  heals! why?\n because", "Hits. Then  heals! Why?\n Because"}, {"a.b\nc", "A.b\nc"}, {" x", " x"},
		{"", ""}, {"É. é", "É. é"}, {"a.\u00A0b", "A.\u00A0B"}};
	for (const auto& [text, capitalized] : cases) {
		EXPECT_EQ(CapitalizeSentences(text), capitalized);
	}
}
