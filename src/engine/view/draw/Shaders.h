/*
 * Shader sources in GLSL ES 3.00 for drawing quads and for passes over the whole target. Quad
 * corners go from design units to pixels, snap to whole ones where `a_snaps` is 1, then go to clip
 * space. The quad's colour is multiplied by the vertex colour, then by the mask, and lifted last,
 * so that masked-out pixels turn white too and leave a darker-of-two blend unchanged. Colours are
 * premultiplied: effects clamp red, green and blue to alpha. `ScreenVertex` needs no arrays, just
 * three vertices, and hands on no coordinates, so the copy and blur shaders take theirs from
 * `gl_FragCoord`.
 */
#pragma once

namespace engine::shaders
{

// GLSL wants the version directive before everything else, and the bodies below begin with a line
// break, so this must come first, ahead of any `MASKED` or `EFFECT` define. The precisions are
// needed because fragment shaders have none by default for floats, and only a low one for
// `sampler2D`.
constexpr const char* Head = "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n";

// u_view: the lower left corner in design units, then pixels per unit. u_size: pixels of what is drawn into.
constexpr const char* QuadVertex = R"(
uniform vec4 u_view;
uniform vec2 u_size;
uniform float u_up; // -1 turns the picture over, for textures, whose first row is the top one
layout(location = 0) in vec2 a_at;
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
layout(location = 3) in float a_snaps;
out vec2 v_uv;
out vec4 v_color;
void main()
{
    vec2 pixel = (a_at - u_view.xy) * u_view.zw;
    pixel = mix(pixel, floor(pixel + 0.5), a_snaps);
    gl_Position = vec4((pixel / u_size * 2.0 - 1.0) * vec2(1.0, u_up), 0.0, 1.0);
    v_uv = a_uv;
    v_color = a_color;
}
)";

// Compiled with MASKED, EFFECT, both or neither.
constexpr const char* QuadFragment = R"(
uniform sampler2D u_picture;
uniform sampler2D u_mask;
in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;

#ifdef EFFECT
uniform vec4 u_area;     // the picture in its texture: left, top, right, bottom
uniform vec4 u_change;   // hue in radians, saturation, blur radius, step or -1
uniform vec4 u_colors[4];
uniform float u_lift;    // 1: what is clear counts as white, for taking the darker colour

vec4 Blurred()
{
    vec2 texel = 1.0 / vec2(textureSize(u_picture, 0));
    vec2 least = u_area.xy + 0.5 * texel;
    vec2 most = u_area.zw - 0.5 * texel;
    float level = max(0.0, log2(u_change.z * 0.5));
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (int i = 0; i < 24; ++i) // a sunflower's seeds
    {
        float reach = sqrt((float(i) + 0.5) / 24.0);
        float angle = float(i) * 2.3999632;
        float weight = exp(-2.0 * reach * reach);
        vec2 at = v_uv + vec2(cos(angle), sin(angle)) * reach * u_change.z * texel;
        sum += weight * textureLod(u_picture, clamp(at, least, most), level);
        weights += weight;
    }
    return sum / weights;
}

vec3 TurnHue(vec3 color, float angle)
{
    const vec3 grey = vec3(0.57735);
    float c = cos(angle);
    return color * c + cross(grey, color) * sin(angle) + grey * dot(grey, color) * (1.0 - c);
}

vec4 Changed()
{
    vec4 color = u_change.z > 0.0 ? Blurred() : texture(u_picture, v_uv, -0.5);
    if (u_change.w >= 0.0)
    {
        float down = (v_uv.y - u_area.y) / (u_area.w - u_area.y);
        vec4 gradient = down < u_change.w ? mix(u_colors[0], u_colors[1], down / u_change.w)
                                          : mix(u_colors[2], u_colors[3], (down - u_change.w) / max(1e-4, 1.0 - u_change.w));
        color *= vec4(gradient.rgb * gradient.a, gradient.a);
    }
    color.rgb = clamp(TurnHue(color.rgb, u_change.x), 0.0, color.a);
    color.rgb = clamp(mix(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.rgb, u_change.y), 0.0, color.a);
    return color;
}
#endif

void main()
{
#ifdef EFFECT
    vec4 color = Changed() * v_color;
#else
    vec4 color = texture(u_picture, v_uv, -0.5) * v_color;
#endif
#ifdef MASKED
    color *= texelFetch(u_mask, ivec2(gl_FragCoord.xy), 0).a;
#endif
#ifdef EFFECT
    color.rgb += u_lift * (1.0 - color.a);
#endif
    o_color = color;
}
)";

// One triangle over everything.
constexpr const char* ScreenVertex = R"(
void main()
{
    gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0.0, 1.0);
}
)";

// `gl_FragCoord` lies in the middle of a pixel, so in a target 200 wide the first pixel reads at
// 0.5 / 200 = 0.0025. Coordinates run from 0 to 1 over the target, whatever the picture's size, so
// the copy also scales. `u_alpha` multiplies all four channels, as premultiplied colour needs for
// fading.
constexpr const char* CopyFragment = R"(
uniform sampler2D u_picture;
uniform vec2 u_texel; // one pixel of what is drawn into
uniform float u_alpha;
out vec4 o_color;
void main() { o_color = texture(u_picture, gl_FragCoord.xy * u_texel) * u_alpha; }
)";

// Nine pixels in a row, weighted by a bell curve, read two at a time.
constexpr const char* BlurFragment = R"(
uniform sampler2D u_picture;
uniform vec2 u_texel;
uniform vec2 u_step;
out vec4 o_color;
void main()
{
    vec2 at = gl_FragCoord.xy * u_texel;
    o_color = texture(u_picture, at) * 0.2270270 +
              (texture(u_picture, at + u_step * 1.3846154) + texture(u_picture, at - u_step * 1.3846154)) * 0.3162162 +
              (texture(u_picture, at + u_step * 3.2307692) + texture(u_picture, at - u_step * 3.2307692)) * 0.0702703;
}
)";

} // namespace engine::shaders
