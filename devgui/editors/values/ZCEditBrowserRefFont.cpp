/*
 * Lets a font be chosen from the button's menu in one of three modes: the system font with changes
 * of style, a font defined by name, or an explicit one from a dialog. CreateActionsAndMenu builds
 * the actions once, and SetFont makes the line, the sample and the ticks agree with the font. A
 * choice in the menu goes through Elige, which calls SetFont and then emits editingFinished;
 * SetFont called from outside does not emit it.
 */
#include "devgui/editors/values/ZCEditBrowserRefFont.h"

#include "basegui/editors/PideFuente.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QHBoxLayout>
#include <QLabel>
#include <QMenu>
#include <QPainter>
#include <QPointer>
#include <QStyle>
#include <QToolButton>

ZCEditBrowserRefFont::ZCEditBrowserRefFont(QWidget* parent, const ZCMapCaja* caja)
    : ZLineEditBrowser(parent, true), m_caja(caja), m_muestra(new QLabel(QStringLiteral("AaBbYyZz"))),
      m_grupo(new QActionGroup(this))
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_fuente));
    m_muestra->setAutoFillBackground(true);
    m_muestra->setFocusPolicy(Qt::NoFocus);
    m_pLayout->insertWidget(1, m_muestra);
    // The actions must exist before SetFont, which ticks them without testing for null.
    CreateActionsAndMenu();
    SetFont(m_font);
}

// Draws an A on a transparent square. The baseline lies one frame width above the lower edge: with
// a side of 16 and a frame of 1 the text starts at (1, 15).
static QIcon IconoDeFuente(const QFont& font, const QStyle* style)
{
    const int lado = style->pixelMetric(QStyle::PM_SmallIconSize);
    const int marco = style->pixelMetric(QStyle::PM_DefaultFrameWidth);
    QPixmap letra(lado, lado);
    letra.fill(Qt::transparent);
    QPainter painter(&letra);
    QFont suya(font);
    suya.setPixelSize(lado);
    painter.setFont(suya);
    painter.drawText(marco, lado - marco, QStringLiteral("A"));
    return letra;
}

void ZCEditBrowserRefFont::CreateActionsAndMenu()
{
    auto* menu = new QMenu(this);
    // The entries join m_grupo, which is exclusive by default, so ticking one takes the tick from
    // another.
    const auto entrada = [&](const QString& texto) {
        QAction* accion = menu->addAction(texto);
        accion->setCheckable(true);
        m_grupo->addAction(accion);
        return accion;
    };
    m_sistema = entrada(tr("Sistema"));
    m_personalizada = entrada(tr("Personalizada..."));
    QMap<QString, QFont> definidas;
    if (m_caja)
        m_caja->CargaAllDefinesFontUid(definidas);
    if (!definidas.isEmpty())
        menu->addSeparator();
    for (auto i = definidas.cbegin(); i != definidas.cend(); ++i) {
        ZCFont font;
        font.setDefineFont(i.key());
        QAction* accion = entrada(font.getDescripcion());
        accion->setIcon(IconoDeFuente(i.value(), style()));
        // The key of the definition. OnMenu and SetFont know these entries by it, as the two fixed
        // ones carry no data.
        accion->setData(i.key());
    }

    struct Estilo
    {
        QString texto;
        QKeySequence tecla;
    };
    // The order must follow EEstilo, because the index is also the position in m_estilos.
    const Estilo estilos[Num] = {
        {tr("Normal"), {}},
        {tr("Negrita"), QKeySequence::Bold},
        {tr("Cursiva"), QKeySequence::Italic},
        {tr("Negrita cursiva"), {}},
        {tr("Tachado"), {}},
        {tr("Subrayado"), QKeySequence::Underline},
        {tr("Tamaño normal"), QKeySequence(tr("Ctrl+0"), QKeySequence::NativeText)},
        {tr("Aumentar tamaño"), QKeySequence::ZoomIn},
        {tr("Reducir tamaño"), QKeySequence::ZoomOut},
    };
    auto* submenu = new QMenu(this);
    auto* grupo = new QActionGroup(this);
    // Strike-out and underline may be combined with a style, so this group only gathers the
    // triggered signals. SetFont keeps the first four styles apart.
    grupo->setExclusive(false);
    for (int i = 0; i < Num; ++i) {
        if (i == Tachado || i == TamNormal)
            submenu->addSeparator();
        m_estilos[i] = submenu->addAction(estilos[i].texto);
        m_estilos[i]->setShortcut(estilos[i].tecla);
        m_estilos[i]->setShortcutContext(Qt::WidgetWithChildrenShortcut);
        m_estilos[i]->setCheckable(i < TamNormal);
        grupo->addAction(m_estilos[i]);
        // Added to the editor as well, so that the shortcuts work while the keyboard is in it or
        // in one of its children.
        addAction(m_estilos[i]);
    }
    m_sistema->setMenu(submenu);

    // Choosing the custom entry calls both OnMenu and OnFuentePersonalizada; the first returns at
    // once because it finds no data.
    connect(m_grupo, &QActionGroup::triggered, this, &ZCEditBrowserRefFont::OnMenu);
    connect(grupo, &QActionGroup::triggered, this, &ZCEditBrowserRefFont::OnSubmenuSistema);
    connect(m_personalizada, &QAction::triggered, this, &ZCEditBrowserRefFont::OnFuentePersonalizada);
    m_boton->setMenu(menu);
    m_boton->setPopupMode(QToolButton::InstantPopup);
    m_boton->setStyleSheet(QStringLiteral("QToolButton::menu-indicator { image: none; }"));
}

void ZCEditBrowserRefFont::onPressBrowser() { m_boton->showMenu(); }

void ZCEditBrowserRefFont::SetFont(const ZCFont& font)
{
    m_font = font;
    m_pLineEdit->setText(font.getDescripcion());
    const QFont mostrada = font.getFont();
    m_muestra->setFont(mostrada);

    QAction* actual = nullptr;
    if (font.modo == ZCFont::fontExplicito)
        actual = m_personalizada;
    else if (font.modo == ZCFont::fontSistema)
        actual = m_sistema;
    for (QAction* accion : m_grupo->actions())
        if (font.modo == ZCFont::fontDefine && accion->data().isValid() &&
            accion->data().toString() == font.getDefine())
            actual = accion;
    // A defined font that is not among the entries, as happens without a box, leaves none of them
    // ticked.
    if (actual)
        actual->setChecked(true);
    else if (m_grupo->checkedAction())
        m_grupo->checkedAction()->setChecked(false);

    const bool sistema = font.modo == ZCFont::fontSistema;
    // Bit 0 is bold and bit 1 is italic or oblique, which gives the index in EEstilo: bold and
    // upright is 1 (Negrita), bold and italic is 3 (NegritaCursiva).
    const int estilo = (mostrada.weight() > QFont::Normal ? 1 : 0) + (mostrada.style() != QFont::StyleNormal ? 2 : 0);
    for (int i = Normal; i <= NegritaCursiva; ++i)
        m_estilos[i]->setChecked(sistema && i == estilo);
    m_estilos[Tachado]->setChecked(sistema && mostrada.strikeOut());
    m_estilos[Subrayado]->setChecked(sistema && mostrada.underline());
}

void ZCEditBrowserRefFont::Elige(const ZCFont& font)
{
    SetFont(font);
    emit editingFinished();
}

void ZCEditBrowserRefFont::OnMenu(QAction* pAction)
{
    const QString define = pAction->data().toString();
    if (define.isEmpty())
        return;
    ZCFont font;
    font.setDefineFont(define);
    Elige(font);
}

// Starts from the style of the current system font, changes what the action stands for and chooses
// the result. From another mode it starts with a plain style and no change of size.
void ZCEditBrowserRefFont::OnSubmenuSistema(QAction* pAction)
{
    bool negrita = false, cursiva = false, tachado = false, subrayado = false;
    double cambio = 0;
    if (m_font.modo == ZCFont::fontSistema)
        m_font.getSistemaFont(negrita, cursiva, tachado, subrayado, cambio);
    int cual = 0;
    while (cual < Num && m_estilos[cual] != pAction)
        ++cual;
    // The first four styles set bold and italic together: Cursiva is 2, so bold becomes false and
    // italic true. Strike-out, underline and size stay as they were.
    if (cual <= NegritaCursiva) {
        negrita = cual & 1;
        cursiva = cual & 2;
    }
    switch (cual) {
    case Tachado: tachado = pAction->isChecked(); break;
    case Subrayado: subrayado = pAction->isChecked(); break;
    case TamNormal: cambio = 0; break;
    // The steps add up: from a change of 0.5 one more makes 1.0.
    case TamMas: cambio += 0.5; break;
    case TamMenos: cambio -= 0.5; break;
    default: break;
    }
    ZCFont font;
    font.setSistemaFont(negrita, cursiva, tachado, subrayado, cambio);
    Elige(font);
}

void ZCEditBrowserRefFont::OnFuentePersonalizada(bool)
{
    // This editor may be gone when the dialog returns, so no member is touched before the guard is
    // tested.
    const QPointer<ZCEditBrowserRefFont> yo(this);
    QFont font = m_font.getFont();
    const bool ok = PideFuente(font, window());
    if (!yo)
        return;
    if (ok)
        Elige(ZCFont(font));
    else
        SetFont(m_font); // the menu had ticked its entry
}

#include "moc_ZCEditBrowserRefFont.cpp"
