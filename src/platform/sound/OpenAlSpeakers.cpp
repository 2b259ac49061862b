/*
 * Plays clips through OpenAL, with one source for each voice and one buffer for each clip.
 * Starting a voice finds or uploads the clip's samples, attaches them to the source, applies the
 * mix and plays; later changes of the mix go to the same source. The voices share the list of
 * buffers, so a clip played again while it is open isn't uploaded twice. All of it lives in the
 * context that the constructor makes current.
 */
#include "platform/sound/SoundClip.h"
#include "platform/sound/Speakers.h"

#include <AL/al.h>
#include <AL/alc.h>

#include <cmath>
#include <vector>

namespace Platform {

namespace {

constexpr int MostVoices = 32;

class OpenAlSpeakers final : public Speakers {
public:
    OpenAlSpeakers(ALCdevice* device, ALCcontext* context) : _device(device), _context(context)
    {
        alcMakeContextCurrent(_context);
        alDistanceModel(AL_NONE); // distance is part of the gain already
        // The device may grant fewer sources than asked for. If the 21st fails, there are 20
        // voices, and `VoiceCount` says so.
        while (_voices.size() < MostVoices) {
            ALuint voice = 0;
            alGenSources(1, &voice);
            if (alGetError() != AL_NO_ERROR)
                break;
            _voices.push_back(voice);
        }
    }

    ~OpenAlSpeakers() override
    {
        // Sources go first, since OpenAL refuses to delete a buffer that is still attached to one.
        alDeleteSources(VoiceCount(), _voices.data());
        for (const Buffer& buffer : _buffers)
            alDeleteBuffers(1, &buffer.Name);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(_context);
        alcCloseDevice(_device);
    }

    int VoiceCount() const override { return static_cast<int>(_voices.size()); }

    void Start(int voice, SoundClip& clip, double fromSeconds, const VoiceMix& mix) override
    {
        alSourcei(_voices[voice], AL_BUFFER, static_cast<ALint>(BufferOf(clip)));
        // Set after the buffer it refers to and before playing, so that the sound begins there.
        alSourcef(_voices[voice], AL_SEC_OFFSET, static_cast<float>(fromSeconds));
        Adjust(voice, mix);
        alSourcePlay(_voices[voice]);
    }

    void Adjust(int voice, const VoiceMix& mix) override
    {
        const ALuint source = _voices[voice];
        alSourcef(source, AL_GAIN, mix.Gain);
        alSourcef(source, AL_PITCH, mix.Pitch);
        alSourcei(source, AL_LOOPING, mix.Loop);
        // Keeps the source at distance 1 in front of the listener, so pan changes only the
        // direction: 0.6 gives (0.6, 0, -0.8). A pan outside -1 to 1 would put a negative number
        // under the root.
        alSource3f(source, AL_POSITION, mix.Pan, 0, -std::sqrt(1 - mix.Pan * mix.Pan));
    }

    void Stop(int voice) override
    {
        alSourceStop(_voices[voice]);
        // Detaches the buffer, which can't be deleted while a source holds it.
        alSourcei(_voices[voice], AL_BUFFER, 0);
    }

private:
    struct Buffer {
        Ref<SoundClip> Clip;
        ALuint Name = 0;
    };

    ALuint BufferOf(SoundClip& clip)
    {
        for (const Buffer& buffer : _buffers) {
            if (buffer.Clip == &clip)
                return buffer.Name;
        }
        DropBuffersOfClosedClips();

        ALuint name = 0;
        alGenBuffers(1, &name);
        const auto samples = clip.Samples();
        alBufferData(
            name, AL_FORMAT_MONO16, samples.data(), static_cast<ALsizei>(samples.size_bytes()), clip.SamplesASecond());
        _buffers.push_back({clip, name});
        return name;
    }

    void DropBuffersOfClosedClips()
    {
        std::erase_if(_buffers, [](const Buffer& buffer) {
            if (!buffer.Clip)
                alDeleteBuffers(1, &buffer.Name);
            return !buffer.Clip;
        });
    }

    ALCdevice* _device;
    ALCcontext* _context;
    std::vector<ALuint> _voices;
    std::vector<Buffer> _buffers;
};

} // namespace

std::unique_ptr<Speakers> OpenSpeakers()
{
    ALCdevice* device = alcOpenDevice(nullptr);
    if (!device)
        return nullptr;
    ALCcontext* context = alcCreateContext(device, nullptr);
    if (!context) {
        alcCloseDevice(device);
        return nullptr;
    }
    return std::make_unique<OpenAlSpeakers>(device, context);
}

} // namespace Platform
