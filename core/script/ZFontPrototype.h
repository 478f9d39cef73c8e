/*
 * Declares what a script sees of a font: the slots become methods of the instances, and the keys
 * of the enumerations become constants of the ZFont constructor. The values go to QFont as plain
 * numbers, so both sides have to agree on them. QScriptable supplies the `this` of the running
 * call, which is how one object can serve many fonts.
 */
#pragma once

#include <QFont>
#include <QObject>
#include <QScriptable>

/// The methods of a script's ZFont, each on the font of `this`. On an object without one they answer for the default
/// font and set nothing.
class ZFontPrototype : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    // The numbers must stay equal to those of QFont::Capitalization, since setCapitalization only
    // casts. The same holds for the enumerations below. Their keys all land on one constructor, so
    // a name repeated in another enumeration would overwrite the first.
    enum Capitalization : int { MixedCase, AllUppercase, AllLowercase, SmallCaps, Capitalize };
    Q_ENUM(Capitalization)

    enum HintingPreference : int { PreferDefaultHinting, PreferNoHinting, PreferVerticalHinting, PreferFullHinting };
    Q_ENUM(HintingPreference)

    enum SpacingType : int { PercentageSpacing, AbsoluteSpacing };
    Q_ENUM(SpacingType)

    enum Style : int { StyleNormal, StyleItalic, StyleOblique };
    Q_ENUM(Style)

    enum StyleHint : int {
        // Names that share a value are both given to scripts: ZFont.SansSerif and ZFont.Helvetica
        // are 0. Reading styleHint() back cannot tell which one was used.
        Helvetica = 0,
        SansSerif = Helvetica,
        Times = 1,
        Serif = Times,
        Courier = 2,
        TypeWriter = Courier,
        OldEnglish = 3,
        Decorative = OldEnglish,
        System = 4,
        AnyStyle = 5,
        Cursive = 6,
        Monospace = 7,
        Fantasy = 8
    };
    Q_ENUM(StyleHint)

    enum StyleStrategy : int {
        // Single bits, which a script can join: PreferQuality | PreferAntialias is 64 + 128 = 192,
        // and setStyleStrategy passes that number on whole.
        PreferDefault = 1,
        PreferBitmap = 2,
        PreferDevice = 4,
        PreferOutline = 8,
        ForceOutline = 16,
        PreferMatch = 32,
        PreferQuality = 64,
        PreferAntialias = 128,
        NoAntialias = 256,
        OpenGLCompatible = 512,
        ForceIntegerMetrics = 1024,
        NoFontMerging = 32768
    };
    Q_ENUM(StyleStrategy)

    enum Weight : int { Light = 25, Normal = 50, DemiBold = 63, Bold = 75, Black = 87 };
    // Points on a scale, not the only weights allowed: setWeight passes on numbers in between,
    // such as 57.
    Q_ENUM(Weight)

    using QObject::QObject;

public slots:
    // They have to be slots, or otherwise invokable, for the script engine to find them by name.
    QString family() const;
    void setFamily(const QString& szFamily);
    QString defaultFamily() const;
    QString lastResortFamily() const;
    QString lastResortFont() const;
    bool bold() const;
    void setBold(bool bEnable);
    bool italic() const;
    void setItalic(bool bEnable);
    bool overline() const;
    void setOverline(bool bEnable);
    bool underline() const;
    void setUnderline(bool bEnable);
    bool strikeOut() const;
    void setStrikeOut(bool bEnable);
    bool kerning() const;
    void setKerning(bool bEnable);
    bool fixedPitch() const;
    void setFixedPitch(bool bEnable);
    bool rawMode() const;
    void setRawMode(bool bEnable);
    int stretch() const;
    void setStretch(int nFactor);
    int pixelSize() const;
    void setPixelSize(int nPixelSize);
    int pointSize() const;
    void setPointSize(int nPointSize);
    int weight() const;
    void setWeight(int nWeight);
    int capitalization() const;
    void setCapitalization(int nCap);
    int hintingPreference() const;
    void setHintingPreference(int nHintPref);
    int style() const;
    void setStyle(int nStyle);
    int styleHint() const;
    void setStyleHint(int nStyleHint);
    int styleStrategy() const;
    void setStyleStrategy(int nStyleStrategy);
    QString styleName() const;
    void setStyleName(const QString& szStyleName);
    QString key() const;
    QString toString() const;
    bool fromString(const QString& szDescrip);
    bool exactMatch() const;
    int letterSpacing() const;
    void setLetterSpacing(int nLetterSpacingType, double nSpacing);
    double wordSpacing() const;
    void setWordSpacing(double nSpacing);

private:
    // A copy, so getters cannot change the script's font by accident.
    QFont Fuente() const;
    // Defined in the .cpp, so it can be used only there.
    template<class F>
    void Cambia(F cambia);
};
