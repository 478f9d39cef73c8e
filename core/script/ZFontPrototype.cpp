/*
 * Carries out the font methods that scripts call. One object serves all instances and holds no
 * font itself: getters work on the copy that Fuente takes from the script's current `this`, while
 * setters pass a small function to Cambia, which runs it on the stored font. Questions that need
 * the font database first ask HayFuentes, so that they also have an answer in a program without a
 * user interface.
 */
#include "core/script/ZFontPrototype.h"

#include "core/script/ZFontClass.h"

#include <QGuiApplication>

QFont ZFontPrototype::Fuente() const
{
    const QFont* fuente = ZFontClass::Fuente(thisObject());
    return fuente ? *fuente : QFont();
}

// Runs the function at once or, when `this` has no font, not at all. Since it is never kept,
// callers may capture their arguments by reference. A change made on the result of Fuente() would
// be lost with that copy.
template<class F>
void ZFontPrototype::Cambia(F cambia)
{
    if (QFont* fuente = ZFontClass::Fuente(thisObject()))
        cambia(*fuente);
}

namespace {

/// Only programs with a user interface have fonts to look among: Qt ends the others.
bool HayFuentes() { return qobject_cast<QGuiApplication*>(QCoreApplication::instance()); }

/// What Qt takes when nothing else fits.
const QString ultimoRecurso = QStringLiteral("helvetica");

} // namespace

// clang-format off
QString ZFontPrototype::family() const { return Fuente().family(); }
void ZFontPrototype::setFamily(const QString& szFamily) { Cambia([&](QFont& f) { f.setFamily(szFamily); }); }
// Empty without a QGuiApplication; the test comes first so that Qt is not asked at all.
QString ZFontPrototype::defaultFamily() const { return HayFuentes() ? Fuente().defaultFamily() : QString(); }
QString ZFontPrototype::lastResortFamily() const { return ultimoRecurso; }
QString ZFontPrototype::lastResortFont() const { return ultimoRecurso; }
// Anything heavier than 50 counts: DemiBold, 63, is bold, and so is a weight of 51.
bool ZFontPrototype::bold() const { return weight() > Normal; }
// Keeps no memory of the earlier weight: a Light font, 25, made bold and then not bold ends at
// Normal, 50.
void ZFontPrototype::setBold(bool bEnable) { setWeight(bEnable ? Bold : Normal); }
// Oblique counts as italic too; setItalic(false) turns either of them into StyleNormal.
bool ZFontPrototype::italic() const { return style() != StyleNormal; }
void ZFontPrototype::setItalic(bool bEnable) { setStyle(bEnable ? StyleItalic : StyleNormal); }
bool ZFontPrototype::overline() const { return Fuente().overline(); }
void ZFontPrototype::setOverline(bool bEnable) { Cambia([=](QFont& f) { f.setOverline(bEnable); }); }
bool ZFontPrototype::underline() const { return Fuente().underline(); }
void ZFontPrototype::setUnderline(bool bEnable) { Cambia([=](QFont& f) { f.setUnderline(bEnable); }); }
bool ZFontPrototype::strikeOut() const { return Fuente().strikeOut(); }
void ZFontPrototype::setStrikeOut(bool bEnable) { Cambia([=](QFont& f) { f.setStrikeOut(bEnable); }); }
bool ZFontPrototype::kerning() const { return Fuente().kerning(); }
void ZFontPrototype::setKerning(bool bEnable) { Cambia([=](QFont& f) { f.setKerning(bEnable); }); }
bool ZFontPrototype::fixedPitch() const { return Fuente().fixedPitch(); }
void ZFontPrototype::setFixedPitch(bool bEnable) { Cambia([=](QFont& f) { f.setFixedPitch(bEnable); }); }
bool ZFontPrototype::rawMode() const { return Fuente().rawMode(); }
void ZFontPrototype::setRawMode(bool bEnable) { Cambia([=](QFont& f) { f.setRawMode(bEnable); }); }
int ZFontPrototype::stretch() const { return Fuente().stretch(); }
void ZFontPrototype::setStretch(int nFactor) { Cambia([=](QFont& f) { f.setStretch(nFactor); }); }
// Qt keeps the size in one unit: after setPointSize this is -1, and after setPixelSize pointSize()
// is -1.
int ZFontPrototype::pixelSize() const { return Fuente().pixelSize(); }
void ZFontPrototype::setPixelSize(int nPixelSize) { Cambia([=](QFont& f) { f.setPixelSize(nPixelSize); }); }
int ZFontPrototype::pointSize() const { return Fuente().pointSize(); }
void ZFontPrototype::setPointSize(int nPointSize) { Cambia([=](QFont& f) { f.setPointSize(nPointSize); }); }
int ZFontPrototype::weight() const { return Fuente().weight(); }
void ZFontPrototype::setWeight(int nWeight) { Cambia([=](QFont& f) { f.setWeight(nWeight); }); }
int ZFontPrototype::capitalization() const { return Fuente().capitalization(); }
// The number is cast without a check, as in the other setters of enumerations, so it has to be one
// that QFont knows.
void ZFontPrototype::setCapitalization(int nCap) { Cambia([=](QFont& f) { f.setCapitalization(QFont::Capitalization(nCap)); }); }
int ZFontPrototype::hintingPreference() const { return Fuente().hintingPreference(); }
void ZFontPrototype::setHintingPreference(int nHintPref) { Cambia([=](QFont& f) { f.setHintingPreference(QFont::HintingPreference(nHintPref)); }); }
int ZFontPrototype::style() const { return Fuente().style(); }
void ZFontPrototype::setStyle(int nStyle) { Cambia([=](QFont& f) { f.setStyle(QFont::Style(nStyle)); }); }
int ZFontPrototype::styleHint() const { return Fuente().styleHint(); }
// Also puts the strategy back to PreferDefault. A script that wants both must call setStyleHint
// first and setStyleStrategy afterwards.
void ZFontPrototype::setStyleHint(int nStyleHint) { Cambia([=](QFont& f) { f.setStyleHint(QFont::StyleHint(nStyleHint), QFont::PreferDefault); }); }
int ZFontPrototype::styleStrategy() const { return Fuente().styleStrategy(); }
void ZFontPrototype::setStyleStrategy(int nStyleStrategy) { Cambia([=](QFont& f) { f.setStyleStrategy(QFont::StyleStrategy(nStyleStrategy)); }); }
QString ZFontPrototype::styleName() const { return Fuente().styleName(); }
void ZFontPrototype::setStyleName(const QString& szStyleName) { Cambia([&](QFont& f) { f.setStyleName(szStyleName); }); }
QString ZFontPrototype::key() const { return Fuente().key(); }
QString ZFontPrototype::toString() const { return Fuente().toString(); }
bool ZFontPrototype::exactMatch() const { return HayFuentes() && Fuente().exactMatch(); }
// Drops the fraction: a spacing of 2.5 is read as 2. The number alone does not tell whether it is
// a percentage or an absolute width.
int ZFontPrototype::letterSpacing() const { return int(Fuente().letterSpacing()); }
// The type decides what the number means: with PercentageSpacing 100 leaves the spacing as it is,
// with AbsoluteSpacing it adds 100 pixels.
void ZFontPrototype::setLetterSpacing(int nLetterSpacingType, double nSpacing) { Cambia([=](QFont& f) { f.setLetterSpacing(QFont::SpacingType(nLetterSpacingType), nSpacing); }); }
double ZFontPrototype::wordSpacing() const { return Fuente().wordSpacing(); }
void ZFontPrototype::setWordSpacing(double nSpacing) { Cambia([=](QFont& f) { f.setWordSpacing(nSpacing); }); }
// clang-format on

bool ZFontPrototype::fromString(const QString& szDescrip)
{
    // Stays false when `this` has no font, because Cambia then never runs the function.
    bool aceptada = false;
    Cambia([&](QFont& f) { aceptada = f.fromString(szDescrip); });
    return aceptada;
}
