#include "framework/movie/MovieStream.h"

#include "framework/MediaKey.h"
#include "framework/application/EngineConsole.h"
#include "utility/Hash.h"
#include "utility/Text.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace Modules {

namespace {

constexpr double aheadSeconds = 0.5;

void Check(int result, std::string_view what)
{
    if (result >= 0)
        return;
    char reason[AV_ERROR_MAX_STRING_SIZE]{};
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(fmt::format("{}: {}", what, reason));
}

/// What the decoders say is for developers, and even they don't need the warnings.
void TellLog(void* source, int level, char const* format, va_list values)
{
    bool const isError = level <= AV_LOG_ERROR;
    if (!EngineConsole::tellsRoutine || (!isError && level != AV_LOG_INFO))
        return;
    char line[1000];
    int hasPrefix = 1;
    av_log_format_line(source, level, format, values, line, sizeof line, &hasPrefix);
    EngineConsole::Event(isError ? LogType::Error : LogType::Log, "Movie", "{}", Trim(line));
}

template <class T>
std::shared_ptr<T> Owned(T* object, void (*end)(T**))
{
    if (!object)
        throw std::bad_alloc();
    return {object, [end](T* ended) { end(&ended); }};
}

}

/// What the mixer listens to. It may outlive the movie.
class MovieStream::Listener : public SoundSource
{
public:
    explicit Listener(std::shared_ptr<SoundQueue> queue) : queue(std::move(queue)) {}

    size_t Read(std::span<std::array<float, 2>> out) override
    {
        std::scoped_lock lock(queue->mutex);
        size_t const count = std::min(out.size(), queue->frames.size());
        std::copy_n(queue->frames.begin(), count, out.begin());
        std::ranges::fill(out.subspan(count), std::array<float, 2>{});
        return Take(count, out.size());
    }

    size_t Skip(size_t frames) override
    {
        std::scoped_lock lock(queue->mutex);
        return Take(std::min(frames, queue->frames.size()), frames);
    }

private:
    /// Where the sound is late, silence is heard and the pictures wait.
    size_t Take(size_t count, size_t wanted)
    {
        queue->frames.erase(queue->frames.begin(), queue->frames.begin() + ptrdiff_t(count));
        queue->heard += count;
        return queue->isComplete ? count : wanted;
    }

    std::shared_ptr<SoundQueue> queue;
};

MovieStream::MovieStream(std::filesystem::path const& path, bool loops) : colors(nullptr, &sws_freeContext), loops(loops)
{
    av_log_set_callback(&TellLog);
    AVFormatContext* opened = avformat_alloc_context();
    if (opened)
        opened->format_whitelist = av_strdup("matroska,webm");
    AVDictionary* options = nullptr;
    auto const& key = MediaKey::Get();
    if (key)
    {
        av_dict_set(&options, "decryption_key", ToHex(key->Key()).c_str(), 0);
        av_dict_set(&options, "decryption_iv", ToHex(key->Iv()).c_str(), 0);
    }
    int const result = avformat_open_input(&opened, ((key ? "crypto:" : "") + path.string()).c_str(), nullptr, &options);
    av_dict_free(&options);
    Check(result, "it can't be opened");
    file = Owned(opened, &avformat_close_input);
    Check(avformat_find_stream_info(opened, nullptr), "it has no streams");
    frame = Owned(av_frame_alloc(), &av_frame_free);
    seen = Owned(av_frame_alloc(), &av_frame_free);
    length = double(std::max<int64_t>(file->duration, 0)) / AV_TIME_BASE;

    picture = OpenTrack(AVMEDIA_TYPE_VIDEO);
    if (!picture.codec)
        throw std::runtime_error("it has no pictures");
    sound = OpenTrack(AVMEDIA_TYPE_AUDIO);
    if (!sound.codec)
        return;
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    SwrContext* converter = nullptr;
    Check(swr_alloc_set_opts2(&converter, &stereo, AV_SAMPLE_FMT_FLT, SoundRate, &sound.codec->ch_layout, sound.codec->sample_fmt,
                              sound.codec->sample_rate, 0, nullptr), "its sound is of no known kind");
    samples = Owned(converter, &swr_free);
    Check(swr_init(converter), "its sound is of no known kind");
    queue = std::make_shared<SoundQueue>();
}

MovieStream::~MovieStream()
{
    if (!queue)
        return;
    std::scoped_lock lock(queue->mutex);
    queue->frames.clear();
    queue->isComplete = true;
}

MovieStream::Track MovieStream::OpenTrack(int type) const
{
    AVCodec const* decoder = nullptr;
    int const index = av_find_best_stream(file.get(), AVMediaType(type), -1, -1, &decoder, 0);
    if (index < 0)
        return {};
    auto const& stream = *file->streams[index];
    auto codec = Owned(avcodec_alloc_context3(decoder), &avcodec_free_context);
    Check(avcodec_parameters_to_context(codec.get(), stream.codecpar), "a stream is damaged");
    codec->pkt_timebase = stream.time_base;  // without it, the decoder warns of sound that it leaves out
    codec->thread_count = 0;
    codec->thread_type = FF_THREAD_SLICE;  // threads for whole pictures would keep the first ones back
    Check(avcodec_open2(codec.get(), decoder, nullptr), "a stream can't be decoded");
    return {index, av_q2d(stream.time_base), std::move(codec)};
}

std::unique_ptr<SoundSource> MovieStream::Sound() const
{
    return queue ? std::make_unique<Listener>(queue) : nullptr;
}

std::optional<Bitmap> MovieStream::Advance(double seconds)
{
    ReadOn();
    if (queue)
    {
        std::scoped_lock lock(queue->mutex);
        // A sound that is shorter than the pictures lets them go on without it.
        now = queue->isComplete && queue->frames.empty() ? now + seconds : double(queue->heard) / SoundRate;
    }
    else
        now += seconds;

    // Files may begin some milliseconds late, and their first picture is to be seen at once.
    constexpr double tolerance = 0.02;
    bool isNew = false;
    while (!waiting.empty() && waiting.front().first <= now + tolerance)
    {
        isNew = See(*waiting.front().second) || isNew;
        waiting.pop_front();
    }
    return isNew ? std::optional(ToBitmap()) : std::nullopt;
}

bool MovieStream::IsOver() const
{
    return isRead && waiting.empty() && now >= length;
}

void MovieStream::ReadOn()
{
    auto const isAhead = [&] { return !waiting.empty() && waiting.back().first > now + aheadSeconds; };
    while (!isRead && !isAhead())
    {
        auto packet = Owned(av_packet_alloc(), &av_packet_free);
        if (av_read_frame(file.get(), packet.get()) < 0)
            Rewind();
        else if (packet->stream_index == picture.index)
        {
            waiting.emplace_back(roundStart + double(packet->pts) * picture.unit, packet);
            hasPictures = true;
        }
        else if (packet->stream_index == sound.index)
            Hear(*packet);
    }
}

/// At the end of the file: a loop goes on at its beginning, unless it would never bring a picture.
void MovieStream::Rewind()
{
    if (loops && length > 0 && std::exchange(hasPictures, false) && av_seek_frame(file.get(), -1, 0, AVSEEK_FLAG_BACKWARD) >= 0)
    {
        roundStart += length;
        return;
    }
    isRead = true;
    if (!queue)
        return;
    std::scoped_lock lock(queue->mutex);
    queue->isComplete = true;
}

void MovieStream::Hear(AVPacket const& packet)
{
    avcodec_send_packet(sound.codec.get(), &packet);
    while (avcodec_receive_frame(sound.codec.get(), frame.get()) == 0)
    {
        std::vector<std::array<float, 2>> converted(size_t(swr_get_out_samples(samples.get(), frame->nb_samples)));
        auto* out = reinterpret_cast<uint8_t*>(converted.data());
        int const count = swr_convert(samples.get(), &out, int(converted.size()), const_cast<uint8_t const**>(frame->extended_data), frame->nb_samples);
        std::scoped_lock lock(queue->mutex);
        queue->frames.insert(queue->frames.end(), converted.begin(), converted.begin() + std::max(count, 0));
    }
}

/// True if it made a picture, which is then in `seen`.
bool MovieStream::See(AVPacket const& packet)
{
    avcodec_send_packet(picture.codec.get(), &packet);
    bool isNew = false;
    while (avcodec_receive_frame(picture.codec.get(), frame.get()) == 0)
    {
        av_frame_unref(seen.get());
        av_frame_move_ref(seen.get(), frame.get());
        isNew = true;
    }
    return isNew;
}

Bitmap MovieStream::ToBitmap()
{
    Bitmap bitmap({seen->width, seen->height});
    // Pictures of one movie may differ in size and kind.
    colors.reset(sws_getCachedContext(colors.release(), seen->width, seen->height, AVPixelFormat(seen->format), seen->width, seen->height,
                                      AV_PIX_FMT_RGBA, SWS_FAST_BILINEAR, nullptr, nullptr, nullptr));
    if (!colors)
        throw std::runtime_error("its pictures are of no known kind");
    uint8_t* rows[] = {bitmap.pixels.data()};
    int const rowSize[] = {seen->width * 4};
    sws_scale(colors.get(), seen->data, seen->linesize, 0, seen->height, rows, rowSize);
    return bitmap;
}

}
