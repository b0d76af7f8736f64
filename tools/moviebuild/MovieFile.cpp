#include "MovieFile.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace moviebuild {

static int Check(int result)
{
    if (result >= 0)
        return result;
    char reason[AV_ERROR_MAX_STRING_SIZE]{};
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(fmt::format("the movie can't be written: {}", reason));
}

static std::shared_ptr<AVFrame> NewFrame(AVCodecContext const& codec, int samples)
{
    std::shared_ptr<AVFrame> frame(av_frame_alloc(), [](AVFrame* ended) { av_frame_free(&ended); });
    frame->width = codec.width;
    frame->height = codec.height;
    frame->format = samples ? int(codec.sample_fmt) : int(codec.pix_fmt);
    frame->nb_samples = samples;
    frame->sample_rate = codec.sample_rate;
    Check(av_channel_layout_copy(&frame->ch_layout, &codec.ch_layout));
    Check(av_frame_get_buffer(frame.get(), 0));
    return frame;
}

MovieFile::MovieFile(std::filesystem::path const& path, glm::ivec2 size, int picturesPerSecond, bool hasSound)
{
    AVFormatContext* opened = nullptr;
    Check(avformat_alloc_output_context2(&opened, nullptr, "webm", path.c_str()));
    file = {opened, [](AVFormatContext* ended) {
                avio_closep(&ended->pb);
                avformat_free_context(ended);
            }};
    file->flags |= AVFMT_FLAG_BITEXACT;
    Check(avio_open(&file->pb, path.c_str(), AVIO_FLAG_WRITE));

    pictures = AddTrack("libvpx", [&](AVCodecContext& codec) {
        codec.width = size.x;
        codec.height = size.y;
        codec.pix_fmt = AV_PIX_FMT_YUV420P;
        codec.time_base = {1, picturesPerSecond};
        codec.bit_rate = int64_t(size.x) * size.y * 4;
        codec.gop_size = picturesPerSecond * 4;
        codec.thread_count = 4;
        av_opt_set(codec.priv_data, "deadline", "good", 0);
        av_opt_set_int(codec.priv_data, "cpu-used", 4, 0);
    });
    if (hasSound)
        sound = AddTrack("libopus", [](AVCodecContext& codec) {
            codec.sample_fmt = AV_SAMPLE_FMT_FLT;
            codec.sample_rate = SoundRate;
            codec.ch_layout = AV_CHANNEL_LAYOUT_STEREO;
            codec.time_base = {1, SoundRate};
            codec.bit_rate = 112'000;
        });
    Check(avformat_write_header(file.get(), nullptr));

    auto* converter = sws_getContext(size.x, size.y, AV_PIX_FMT_RGBA, size.x, size.y, AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr, nullptr, nullptr);
    colors = {converter, &sws_freeContext};
}

MovieFile::Track MovieFile::AddTrack(std::string_view name, std::function<void(AVCodecContext&)> const& prepare)
{
    auto const* encoder = avcodec_find_encoder_by_name(std::string(name).c_str());
    if (!encoder)
        throw std::runtime_error(fmt::format("there is no {}", name));
    Track track{.stream = avformat_new_stream(file.get(), nullptr)};
    track.codec = {avcodec_alloc_context3(encoder), [](AVCodecContext* ended) { avcodec_free_context(&ended); }};
    track.codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
    prepare(*track.codec);
    Check(avcodec_open2(track.codec.get(), encoder, nullptr));
    Check(avcodec_parameters_from_context(track.stream->codecpar, track.codec.get()));
    track.stream->time_base = track.codec->time_base;
    return track;
}

void MovieFile::Add(Bitmap const& picture)
{
    auto const frame = NewFrame(*pictures.codec, 0);
    uint8_t const* rows[] = {picture.pixels.data()};
    int const rowSize[] = {picture.size.x * 4};
    sws_scale(colors.get(), rows, rowSize, 0, picture.size.y, frame->data, frame->linesize);
    frame->pts = pictures.next++;
    Write(pictures, frame.get());
}

void MovieFile::Add(std::span<std::array<float, 2> const> heard)
{
    waiting.insert(waiting.end(), heard.begin(), heard.end());
    while (waiting.size() >= size_t(sound.codec->frame_size))
        WriteSound(size_t(sound.codec->frame_size));
}

void MovieFile::WriteSound(size_t size)
{
    auto const frame = NewFrame(*sound.codec, int(size));
    std::memcpy(frame->data[0], waiting.data(), size * sizeof waiting[0]);
    waiting.erase(waiting.begin(), waiting.begin() + ptrdiff_t(size));
    frame->pts = std::exchange(sound.next, sound.next + int64_t(size));
    Write(sound, frame.get());
}

/// Without a frame: what the encoder still holds.
void MovieFile::Write(Track& track, AVFrame* frame)
{
    Check(avcodec_send_frame(track.codec.get(), frame));
    std::shared_ptr<AVPacket> const packet(av_packet_alloc(), [](AVPacket* ended) { av_packet_free(&ended); });
    while (avcodec_receive_packet(track.codec.get(), packet.get()) == 0)
    {
        av_packet_rescale_ts(packet.get(), track.codec->time_base, track.stream->time_base);
        packet->stream_index = track.stream->index;
        Check(av_interleaved_write_frame(file.get(), packet.get()));
    }
}

void MovieFile::Finish()
{
    if (!waiting.empty())
        WriteSound(waiting.size());
    Write(pictures, nullptr);
    if (sound.codec)
        Write(sound, nullptr);
    Check(av_write_trailer(file.get()));
}

}
