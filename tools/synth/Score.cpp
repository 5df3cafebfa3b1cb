/*
 * Writes the phrases of a form as timed strokes, sorted by part. WriteScore has ScoreWriter add
 * one phrase after another; Add gathers the chords before it reads the lines, because a note looks
 * up the chord at its position. Positions count samples from the start of the phrase, and
 * score.length is the offset that makes them times of the whole score. It must therefore grow only
 * after all lines of the phrase are written.
 */
#include "Score.h"

#include "Chord.h"
#include "Sing.h"

#include <cmath>
#include <stdexcept>

namespace Synth {
namespace {

struct ChordChange {
	std::int64_t at;
	Chord chord;
};

// The sequencer: appends phrases to a score, resolving chord tones, swing and accents.
class ScoreWriter {
public:
	explicit ScoreWriter(const Description& piece) : piece(piece) {
		// A multiple of 24 lets the permitted steps fall on whole samples. At tempo 96 a beat is
		// 20000 samples, which becomes 24 * 833 = 19992.
		score.beat = 24 * static_cast<std::int64_t>(std::nearbyint(Rate * 60 / piece.tempo / 24));
		barLength = score.beat * static_cast<std::int64_t>(piece.bar);
	}

	void Add(const std::string& name) {
		const auto& phrase = piece.phrases.at(name);
		// Chords do not carry over from the phrase before.
		harmony.clear();
		for (std::size_t n = 0; n < phrase.chords.size(); ++n) AddChords(phrase.chords[n], n);
		for (const auto& [part, bars] : phrase.lines) AddLine(part, bars, phrase.chords.size());
		score.length += static_cast<std::int64_t>(phrase.chords.size()) * barLength;
	}

	Score score;

private:
	std::int64_t At(std::size_t bar, std::size_t step, std::size_t steps) const {
		return static_cast<std::int64_t>(bar) * barLength +
			static_cast<std::int64_t>(step) * barLength / static_cast<std::int64_t>(steps);
	}

	void AddChords(const std::vector<std::string>& names, std::size_t bar) {
		for (std::size_t i = 0; i < names.size(); ++i)
			if (names[i] != "-") harmony.push_back({At(bar, i, names.size()), Chord(names[i])});
		if (harmony.empty()) throw std::runtime_error("a phrase must begin with a chord");
	}

	void AddLine(const std::string& partName, const Bars& bars, std::size_t count) {
		const auto& part = piece.parts.at(partName);
		auto& strokes = score.strokes[partName];
		bool sounding = false;
		for (std::size_t n = 0; n < count; ++n) {
			const auto& tokens = bars[n % bars.size()]; // a short line starts over
			// A step must last a whole number of twelfths of a beat. A bar of 4 beats has 48, so 6
			// or 16 steps fit and 5 do not.
			if (static_cast<std::size_t>(piece.bar) * 12 % tokens.size() != 0) {
				throw std::runtime_error(partName + ", bar " + std::to_string(n + 1) + ": " +
					std::to_string(tokens.size()) + " steps do not fit");
			}
			for (std::size_t i = 0; i < tokens.size(); ++i) {
				const auto end = Swung(At(n, i + 1, tokens.size()));
				if (tokens[i] != "-") {
					// A dot is a rest, and a dash holds the note before it, even across a bar
					// line. A dash after a rest stays silent.
					sounding = tokens[i] != ".";
					if (sounding)
						strokes.push_back(MakeStroke(tokens[i], partName, part, At(n, i, tokens.size()), end));
				} else if (sounding) {
					// Measured from the stroke's delayed start, so a held note still ends exactly
					// with its last step.
					strokes.back().length = score.length + end - strokes.back().start;
				}
			}
		}
	}

	Stroke MakeStroke(std::string_view token, const std::string& partName, const Part& part, std::int64_t at,
		std::int64_t end) const {
		// The start of a bar is loudest, other beats are a little softer, and steps between beats
		// softest.
		double loudness = at % barLength == 0 ? 1 : at % score.beat == 0 ? .92 : .8;
		if (token.size() > 1 && (token.back() == '>' || token.back() == '<')) {
			loudness *= token.back() == '>' ? 1.4 : .6;
			token.remove_suffix(1);
		}
		// Humanization: each note is a little late and a little softer, by an amount that its position and part
		// determine.
		const auto place = at * 12 / score.beat * 89 + 61 * static_cast<std::int64_t>(partName.size());
		// Runs from 0 to just under 1, for a delay of less than 256 samples (8 ms) and a loss of
		// less than 12 percent.
		const double loose = static_cast<double>(place % 293) / 293;
		const auto start = Swung(at);
		Stroke stroke;
		stroke.start = score.length + start + static_cast<std::int64_t>(.008 * loose * Rate);
		stroke.length = end - start;
		stroke.loudness = loudness * (1 - .12 * loose);
		stroke.notes = token == "x" ? std::vector{piece.voices.at(part.voice).pitch}
									: NotesOf(token, part.low, ChordAt(at));
		return stroke;
	}

	const Chord& ChordAt(std::int64_t at) const {
		// Chords are stored in order of time, so the search goes back to the last one that has
		// begun. A position before the first chord gets the first.
		std::size_t n = harmony.size() - 1;
		while (n > 0 && harmony[n].at > at) --n;
		return harmony[n].chord;
	}

	// Swing: the second half of every beat comes late.
	std::int64_t Swung(std::int64_t position) const {
		const double beats = static_cast<double>(position) / static_cast<double>(score.beat);
		const double whole = std::floor(beats);
		const double inside = beats - whole;
		// Stretches the first half of the beat and squeezes the second, so whole beats stay in
		// place. With a swing of .1, positions .25, .5 and .75 move to .3, .6 and .8.
		const double late = inside < .5 ? inside * (1 + 2 * piece.swing)
										: .5 + piece.swing + (inside - .5) * (1 - 2 * piece.swing);
		return static_cast<std::int64_t>((whole + late) * static_cast<double>(score.beat));
	}

	const Description& piece;
	std::vector<ChordChange> harmony;
	std::int64_t barLength = 0;
};

} // namespace

Score WriteScore(const Description& piece, const std::vector<std::string>& form) {
	ScoreWriter writer(piece);
	for (const auto& name : form) {
		try {
			writer.Add(name);
		} catch (const std::exception& fault) {
			throw std::runtime_error("phrase " + name + ": " + fault.what());
		}
	}
	return std::move(writer.score);
}

} // namespace Synth
