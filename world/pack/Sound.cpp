#include "world/pack/Sound.h"

#include "engine/view/sound/Wav.h"

#include <charconv>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace pack
{

namespace
{

constexpr int Rate = 32000; // samples a second
constexpr float Pi2 = 2 * std::numbers::pi_v<float>;

using Samples = std::vector<float>;

struct Note
{
    std::vector<float> pitches; // Hz; none is a rest
    float beats = 1;
};

/// "A4", "F#3" or "Bb5"; A4 is 440 Hz.
float ParsePitch(std::string_view text)
{
    constexpr std::string_view Letters = "C D EF G A B";
    const std::size_t step = text.empty() ? std::string_view::npos : Letters.find(text[0]);
    if (step == std::string_view::npos || text[0] == ' ')
        throw std::runtime_error(fmt::format("there is no note \"{}\"", text));
    int key = int(step);
    std::size_t at = 1;
    if (at < text.size() && (text[at] == '#' || text[at] == 'b'))
        key += text[at++] == '#' ? 1 : -1;
    int octave = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data() + at, end, octave).ptr != end || at == text.size())
        throw std::runtime_error(fmt::format("the note \"{}\" needs an octave, such as A4", text));
    return 440 * std::exp2(float(key - 9 + 12 * (octave - 4)) / 12);
}

/// "E5 G5:2 C4+E4+G4:0.5 -": notes and chords with their length in beats, and rests. A "|" only helps the eye.
std::vector<Note> ParseNotes(const std::string& text)
{
    std::vector<Note> notes;
    std::istringstream words(text);
    for (std::string word; words >> word;)
    {
        if (word == "|")
            continue;
        Note note;
        const std::size_t colon = std::min(word.find(':'), word.size());
        if (colon < word.size())
            note.beats = std::strtof(word.c_str() + colon + 1, nullptr);
        if (!(note.beats > 0 && note.beats <= 64))
            throw std::runtime_error(fmt::format("\"{}\" has no length in beats", word));
        std::istringstream pitches(word.substr(0, colon));
        for (std::string pitch; std::getline(pitches, pitch, '+');)
            if (pitch != "-")
                note.pitches.push_back(ParsePitch(pitch));
        notes.push_back(std::move(note));
    }
    return notes;
}

/// One wave of a tone: a multiple of the pitch, its loudness, and how fast it fades compared with the first.
struct Partial
{
    float ratio;
    float loudness;
    float fades;
};

struct Tone
{
    std::string_view name;
    float attack;  // seconds until it is loudest
    float fade;    // seconds until a third is left; 0: sounds as long as the note
    float release; // seconds that it needs to end
    std::vector<Partial> partials;
};

const Tone tones[] = {
    {"bell", 0.004f, 0.9f, 0.5f, {{1, 1, 1}, {2, 0.35f, 1.6f}, {3.01f, 0.18f, 2.6f}, {5.4f, 0.05f, 5}}},
    {"musicbox", 0.002f, 0.45f, 0.4f, {{1, 1, 1}, {2, 0.2f, 2}, {4.02f, 0.12f, 4}}},
    {"harp", 0.006f, 0.5f, 0.3f, {{1, 1, 1}, {2, 0.4f, 1.4f}, {3, 0.2f, 2}, {4, 0.08f, 3}}},
    {"pad", 0.35f, 0, 0.8f, {{0.998f, 0.6f, 1}, {1.002f, 0.6f, 1}, {2, 0.12f, 1}, {3, 0.04f, 1}}},
    {"bass", 0.01f, 0.8f, 0.2f, {{1, 1, 1}, {2, 0.25f, 1.5f}, {3, 0.08f, 2}}},
    {"tick", 0.001f, 0.03f, 0.02f, {{1, 1, 1}, {2.7f, 0.4f, 1.5f}}},
};

void AddTone(Samples& samples, std::size_t start, float pitch, float seconds, float volume, const Tone& tone)
{
    const float length = tone.fade > 0 ? std::max(seconds, tone.fade * 4) : seconds;
    const auto count = std::size_t((length + tone.release) * Rate);
    for (std::size_t i = 0; i < count; ++i)
    {
        const float time = float(i) / Rate;
        float loudness = std::min(1.f, time / tone.attack);
        if (time > length)
            loudness *= std::max(0.f, 1 - (time - length) / tone.release);
        float sum = 0;
        for (const Partial& partial : tone.partials)
        {
            const float left = tone.fade > 0 ? std::exp(-time / tone.fade * partial.fades) : 1;
            sum += partial.loudness * left * std::sin(Pi2 * pitch * partial.ratio * time);
        }
        samples[(start + i) % samples.size()] += sum * loudness * volume;
    }
}

/// Noise through a gentle filter whose pitch rises and falls: a sheet that is turned, a letter that is slid out.
void AddPaper(Samples& samples, std::size_t start, float pitch, float seconds, float volume)
{
    std::uint32_t seed = 12345;
    float low = 0, band = 0;
    const auto count = std::size_t(seconds * Rate);
    for (std::size_t i = 0; i < count; ++i)
    {
        const float part = float(i) / float(count);
        const float swell = std::sin(std::numbers::pi_v<float> * part);
        seed = seed * 1664525 + 1013904223;
        const float noise = float(seed >> 8) / float(1 << 23) - 1;
        const float reach = 2 * std::sin(std::numbers::pi_v<float> * pitch * (0.6f + 0.8f * part) / Rate);
        low += reach * band;
        band += reach * (noise - low - 0.9f * band);
        samples[(start + i) % samples.size()] += band * swell * swell * volume;
    }
}

/// A low, closed voice: the sound of vocal cords through the two strongest resonances of "m".
void AddHum(Samples& samples, std::size_t start, float pitch, float seconds, float volume)
{
    const auto count = std::size_t(seconds * Rate);
    float phase = 0;
    for (std::size_t i = 0; i < count; ++i)
    {
        const float time = float(i) / Rate;
        const float part = float(i) / float(count);
        phase += pitch * (1 + 0.06f * (0.5f - part) + 0.006f * std::sin(Pi2 * 5.5f * time)) / Rate;
        float sum = 0;
        for (int overtone = 1; overtone <= 14; ++overtone)
        {
            const float hertz = pitch * float(overtone);
            const auto resonance = [&](float centre, float width)
            { return 1 / (1 + (hertz - centre) * (hertz - centre) / (width * width)); };
            sum += (resonance(260, 120) + 0.3f * resonance(1100, 200)) / std::sqrt(float(overtone)) *
                   std::sin(Pi2 * phase * float(overtone));
        }
        const float swell = std::min({1.f, time / 0.06f, (seconds - time) / 0.12f});
        samples[(start + i) % samples.size()] += sum * swell * volume;
    }
}

void AddNote(Samples& samples, std::size_t start, float pitch, float seconds, float volume, std::string_view tone)
{
    if (tone == "paper")
        return AddPaper(samples, start, pitch, seconds, volume);
    if (tone == "hum")
        return AddHum(samples, start, pitch, seconds, volume);
    const auto* known = std::ranges::find(tones, tone, &Tone::name);
    if (known == std::end(tones))
        throw std::runtime_error(fmt::format("there is no tone \"{}\"", tone));
    AddTone(samples, start, pitch, seconds, volume, *known);
}

/// Echoes that make a room. The samples are a ring, so a loop's end rings on into its beginning.
void AddRoom(Samples& samples, float amount)
{
    if (amount <= 0)
        return;
    constexpr float Delays[] = {0.0297f, 0.0371f, 0.0411f, 0.0437f};
    const Samples dry = samples;
    for (const float delay : Delays)
    {
        const auto distance = std::size_t(delay * Rate);
        Samples wet(dry.size());
        for (int round = 0; round < 2; ++round)
            for (std::size_t i = 0; i < dry.size(); ++i)
            {
                const std::size_t before = (i + dry.size() - distance % dry.size()) % dry.size();
                wet[i] = dry[before] + wet[before] * 0.78f;
            }
        for (std::size_t i = 0; i < dry.size(); ++i)
            samples[i] += wet[i] * amount / 8;
    }
}

/// Ends softly at that length.
void CutOff(Samples& samples, std::size_t length)
{
    samples.resize(length);
    const std::size_t last = std::min<std::size_t>(length, Rate / 10);
    for (std::size_t i = 0; i < last; ++i)
        samples[length - 1 - i] *= float(i) / float(last);
}

std::string Wav(const Samples& samples, float volume)
{
    float loudest = 1e-6f;
    for (const float sample : samples)
        loudest = std::max(loudest, std::abs(sample));

    std::vector<std::int16_t> levels;
    for (const float sample : samples)
        levels.push_back(std::int16_t(std::lround(sample / loudest * volume * 32767)));
    return MakeWav(levels, 1, Rate);
}

} // namespace

std::string MakeSound(pugi::xml_node recipe)
{
    const float beat = 60 / recipe.attribute("tempo").as_float(120);
    const bool loops = recipe.attribute("loop").as_bool();
    const float tail = loops ? 0 : recipe.attribute("tail").as_float(0.6f);

    struct Voice
    {
        pugi::xml_node element;
        std::vector<Note> notes;
        int times;
    };
    std::vector<Voice> voices;
    float beats = 0;
    for (const pugi::xml_node element : recipe.children("voice"))
    {
        Voice& voice =
            voices.emplace_back(element, ParseNotes(element.text().get()), element.attribute("repeat").as_int(1));
        float length = element.attribute("from").as_float();
        for (const Note& note : voice.notes)
            length += note.beats * float(voice.times);
        beats = std::max(beats, length);
    }
    const float seconds = beats * beat + tail;
    if (!(beats * beat > 0.01f && seconds < 300))
        throw std::runtime_error("a sound lasts up to 300 seconds and needs notes");

    const auto length = std::size_t(seconds * Rate);
    constexpr std::size_t RoomToRing = 8 * Rate;
    Samples samples(length + (loops ? 0 : RoomToRing));
    for (const Voice& voice : voices)
    {
        const std::string_view tone = voice.element.attribute("tone").as_string("bell");
        const float volume = voice.element.attribute("volume").as_float(1);
        const float shift = std::exp2(voice.element.attribute("transpose").as_float() / 12); // half tones
        float at = voice.element.attribute("from").as_float();
        for (int i = 0; i < voice.times; ++i)
            for (const Note& note : voice.notes)
            {
                for (const float pitch : note.pitches)
                    AddNote(samples, std::size_t(at * beat * Rate), pitch * shift, note.beats * beat, volume, tone);
                at += note.beats;
            }
    }
    AddRoom(samples, recipe.attribute("room").as_float());
    if (!loops)
        CutOff(samples, length);
    return Wav(samples, recipe.attribute("volume").as_float(0.5f));
}

} // namespace pack
