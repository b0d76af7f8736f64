#include "platform/sound/SoundClip.h"

#include <vorbis/vorbisfile.h>

namespace platform {

/// Reads a file in memory, which must stay where it is.
class SoundClip::Decoder
{
public:
    explicit Decoder(Bytes const& file) : file(file)
    {
        ov_callbacks const callbacks{&ReadBytes, &SeekByte, nullptr, &TellByte};
        if (file.empty() || ov_open_callbacks(this, &vorbis, nullptr, 0, callbacks) != 0)
            throw std::runtime_error("it is no Ogg Vorbis sound");
        if (auto const& info = *ov_info(&vorbis, -1); info.rate != SoundRate || info.channels > 2)
        {
            auto const problem = fmt::format("it has {} channels of {} Hz instead of 2 of {}", info.channels, info.rate, SoundRate);
            ov_clear(&vorbis);
            throw std::runtime_error(problem);
        }
    }
    Decoder(Decoder const&) = delete;
    ~Decoder() { ov_clear(&vorbis); }

    size_t Length() { return size_t(std::max<ogg_int64_t>(ov_pcm_total(&vorbis, -1), 0)); }

    std::optional<size_t> LoopStart()
    {
        auto const* text = vorbis_comment_query(ov_comment(&vorbis, -1), "LOOPSTART", 0);
        return text ? std::optional(size_t(std::atoll(text))) : std::nullopt;
    }

    std::vector<SoundMark> Marks()
    {
        std::vector<SoundMark> marks;
        while (auto const* text = vorbis_comment_query(ov_comment(&vorbis, -1), "MARK", int(marks.size())))
        {
            char* name = nullptr;
            double const seconds = std::strtod(text, &name);
            marks.push_back({seconds, name + (*name == ' ')});
        }
        return marks;
    }

    void Seek(size_t frame) { ov_pcm_seek(&vorbis, ogg_int64_t(frame)); }

    size_t Read(std::span<std::array<float, 2>> frames)
    {
        size_t done = 0;
        while (done < frames.size())
        {
            float** channels = nullptr;
            auto const count = ov_read_float(&vorbis, &channels, int(frames.size() - done), nullptr);
            if (count == OV_HOLE)
                continue;
            if (count <= 0)
                break;
            auto const* right = channels[ov_info(&vorbis, -1)->channels - 1];
            for (long i = 0; i < count; ++i)
                frames[done++] = {channels[0][i], right[i]};
        }
        return done;
    }

private:
    static size_t ReadBytes(void* out, size_t size, size_t count, void* self)
    {
        auto& [file, at, vorbis] = *static_cast<Decoder*>(self);
        size_t const length = std::min(size * count, file.size() - at);
        std::memcpy(out, file.data() + at, length);
        at += length;
        return size > 0 ? length / size : 0;
    }

    static int SeekByte(void* self, ogg_int64_t offset, int from)
    {
        auto& [file, at, vorbis] = *static_cast<Decoder*>(self);
        auto const wanted = offset + (from == SEEK_SET ? 0 : ogg_int64_t(from == SEEK_CUR ? at : file.size()));
        if (wanted < 0 || wanted > ogg_int64_t(file.size()))
            return -1;
        at = size_t(wanted);
        return 0;
    }

    static long TellByte(void* self) { return long(static_cast<Decoder*>(self)->at); }

    Bytes const& file;
    size_t at = 0;
    OggVorbis_File vorbis{};
};

SoundClip::SoundClip(Bytes content) : file(std::move(content))
{
    constexpr size_t shortest = 6 * SoundRate;     // of those that are decoded while they play
    Decoder decoder(file);
    length = decoder.Length();
    loopStart = decoder.LoopStart();
    marks = decoder.Marks();
    if (loopStart && *loopStart >= length)
        throw std::runtime_error("its loop begins behind its end");
    if (loopStart || length >= shortest)
        return;
    frames.resize(length);
    frames.resize(decoder.Read(frames));
    length = frames.size();
    file = {};
}

class ClipSource : public SoundSource
{
public:
    explicit ClipSource(std::shared_ptr<SoundClip const> of) : clip(std::move(of))
    {
        if (clip->frames.empty())
            decoder = std::make_unique<SoundClip::Decoder>(clip->file);
    }

    size_t Read(std::span<std::array<float, 2>> out) override
    {
        size_t done = 0;
        while (done < out.size() && !IsOver())
        {
            auto const rest = out.subspan(done, std::min(out.size() - done, clip->length - at));
            if (isBehind)
                decoder->Seek(at);
            isBehind = false;
            size_t const count = decoder ? decoder->Read(rest) : Copy(rest);
            if (count == 0)
                return done;    // the file is shorter than it says
            at += count;
            done += count;
        }
        return done;
    }

    size_t Skip(size_t count) override
    {
        size_t done = 0;
        while (done < count && !IsOver())
        {
            size_t const step = std::min(count - done, clip->length - at);
            at += step;
            done += step;
            isBehind = decoder != nullptr;
        }
        return done;
    }

private:
    /// At the end of a loop it goes on at its beginning.
    bool IsOver()
    {
        if (at < clip->length)
            return false;
        if (!clip->loopStart)
            return true;
        at = *clip->loopStart;
        isBehind = decoder != nullptr;
        return false;
    }

    size_t Copy(std::span<std::array<float, 2>> out) const
    {
        std::copy_n(clip->frames.begin() + ptrdiff_t(at), out.size(), out.begin());
        return out.size();
    }

    std::shared_ptr<SoundClip const> clip;
    std::unique_ptr<SoundClip::Decoder> decoder;
    size_t at = 0;
    bool isBehind = false;             ///< the decoder stands elsewhere
};

std::unique_ptr<SoundSource> SoundClip::Play() const
{
    return std::make_unique<ClipSource>(shared_from_this());
}

}
