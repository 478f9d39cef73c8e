#include "basegui/editors/ZTextEdit.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCLayoutFlujo.h"
#include "basegui/editors/ZCPaletaWidget.h"

#include <QActionGroup>
#include <QFontComboBox>
#include <QTextList>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>

namespace {
struct ZCAccionFormato
{
    ZTextEdit::EGrupo eGrupo;
    int nValor;
    ZCIconos::EIcono icono;
    const char* pszTexto;
    const char* pszTecla;
    bool bMarcable;
};

enum EEstilo { Negrita, Cursiva, Subrayado, Tachado };
enum ESangria { SangriaMas = 1000, SangriaMenos };

const ZCAccionFormato g_aAcciones[] = {
    {ZTextEdit::Estilos, Negrita, ZCIconos::Negrita, QT_TRANSLATE_NOOP("ZTextEdit", "Negrita"), "Ctrl+B", true},
    {ZTextEdit::Estilos, Cursiva, ZCIconos::Cursiva, QT_TRANSLATE_NOOP("ZTextEdit", "Cursiva"), "Ctrl+I", true},
    {ZTextEdit::Estilos, Subrayado, ZCIconos::Subrayado, QT_TRANSLATE_NOOP("ZTextEdit", "Subrayado"), "Ctrl+U", true},
    {ZTextEdit::Estilos, Tachado, ZCIconos::Tachado, QT_TRANSLATE_NOOP("ZTextEdit", "Tachado"), "", true},
    {ZTextEdit::Alineacion, Qt::AlignLeft, ZCIconos::AlinearIzquierda, QT_TRANSLATE_NOOP("ZTextEdit", "Izquierda"),
     "Ctrl+L", true},
    {ZTextEdit::Alineacion, Qt::AlignHCenter, ZCIconos::AlinearCentro, QT_TRANSLATE_NOOP("ZTextEdit", "Centrado"),
     "Ctrl+E", true},
    {ZTextEdit::Alineacion, Qt::AlignRight, ZCIconos::AlinearDerecha, QT_TRANSLATE_NOOP("ZTextEdit", "Derecha"),
     "Ctrl+R", true},
    {ZTextEdit::Alineacion, Qt::AlignJustify, ZCIconos::Justificar, QT_TRANSLATE_NOOP("ZTextEdit", "Justificado"),
     "Ctrl+J", true},
    {ZTextEdit::Numeracion, QTextListFormat::ListDisc, ZCIconos::Vinetas, QT_TRANSLATE_NOOP("ZTextEdit", "Viñetas"), "",
     true},
    {ZTextEdit::Numeracion, QTextListFormat::ListDecimal, ZCIconos::Numeracion,
     QT_TRANSLATE_NOOP("ZTextEdit", "Numeración"), "", true},
    {ZTextEdit::Numeracion, SangriaMenos, ZCIconos::SangriaMenos, QT_TRANSLATE_NOOP("ZTextEdit", "Reducir sangría"), "",
     false},
    {ZTextEdit::Numeracion, SangriaMas, ZCIconos::SangriaMas, QT_TRANSLATE_NOOP("ZTextEdit", "Aumentar sangría"), "",
     false},
};

QList<QColor>& ColoresTexto()
{
    static QList<QColor> aColores{QColor(0, 0, 0),     QColor(89, 89, 89),   QColor(140, 140, 140),
                                  QColor(200, 50, 47), QColor(214, 120, 20), QColor(184, 148, 0),
                                  QColor(46, 139, 87), QColor(0, 130, 140),  QColor(42, 110, 187),
                                  QColor(75, 70, 170), QColor(140, 60, 150), QColor(190, 50, 110)};
    return aColores;
}
} // namespace

ZTextEdit::ZTextEdit(QWidget* pParent) : QFrame(pParent), m_pTextEdit(new ZCTextEdit), m_pBarra(new QWidget)
{
    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(2);
    pLayout->addWidget(m_pBarra);
    pLayout->addWidget(m_pTextEdit, 1);
    setFocusProxy(m_pTextEdit);

    CreaToolBars();
    CreaMenuContexto();
    SetMenuContexto(true);
    connect(m_pTextEdit, &QTextEdit::textChanged, this, &ZTextEdit::textChanged);
    connect(m_pTextEdit, &QTextEdit::currentCharFormatChanged, this, &ZTextEdit::ActualizaFormato);
    connect(m_pTextEdit, &QTextEdit::cursorPositionChanged, this, &ZTextEdit::ActualizaFormato);
    ActualizaFormato();
}

void ZTextEdit::CreaToolBars()
{
    auto* pLayout = new ZCLayoutFlujo(m_pBarra);
    const QString aszTitulos[NumGrupos] = {tr("Estilos de texto"), tr("Formato"), tr("Alineación"),
                                           tr("Numeración y viñetas")};
    for (int i = 0; i < NumGrupos; ++i) {
        m_apToolBars[i] = new QToolBar(aszTitulos[i]);
        m_apToolBars[i]->setIconSize(QSize(18, 18));
        m_apToolBars[i]->layout()->setContentsMargins(0, 0, 6, 0);
        m_apAcciones[i] = new QActionGroup(this);
        m_apAcciones[i]->setExclusive(i == Alineacion);
        pLayout->addWidget(m_apToolBars[i]);
    }

    for (const ZCAccionFormato& accion : g_aAcciones) {
        QAction* pAction = m_apToolBars[accion.eGrupo]->addAction(ZCIconos::Get(accion.icono), tr(accion.pszTexto));
        pAction->setCheckable(accion.bMarcable);
        pAction->setData(accion.nValor);
        if (*accion.pszTecla) {
            pAction->setShortcut(QKeySequence(QLatin1String(accion.pszTecla)));
            pAction->setShortcutContext(Qt::WidgetWithChildrenShortcut);
            pAction->setToolTip(
                QStringLiteral("%1 (%2)").arg(pAction->text(), pAction->shortcut().toString(QKeySequence::NativeText)));
            addAction(pAction);
        }
        m_apAcciones[accion.eGrupo]->addAction(pAction);
    }
    connect(m_apAcciones[Estilos], &QActionGroup::triggered, this, [this](const QAction* pAction) {
        QTextCharFormat formato;
        switch (pAction->data().toInt()) {
        case Negrita: formato.setFontWeight(pAction->isChecked() ? QFont::Bold : QFont::Normal); break;
        case Cursiva: formato.setFontItalic(pAction->isChecked()); break;
        case Subrayado: formato.setFontUnderline(pAction->isChecked()); break;
        case Tachado: formato.setFontStrikeOut(pAction->isChecked()); break;
        }
        CambiaFormato(formato);
    });
    connect(m_apAcciones[Alineacion], &QActionGroup::triggered, this,
            [this](const QAction* pAction) { m_pTextEdit->setAlignment(Qt::Alignment(pAction->data().toInt())); });
    connect(m_apAcciones[Numeracion], &QActionGroup::triggered, this,
            [this](const QAction* pAction) { PonLista(pAction->data().toInt()); });

    m_pFuente = new QFontComboBox;
    m_pFuente->setToolTip(tr("Fuente"));
    m_pFuente->setMaximumWidth(fontMetrics().averageCharWidth() * 22);
    m_pSize = new QComboBox;
    m_pSize->setToolTip(tr("Tamaño"));
    m_pSize->setEditable(true);
    for (const int nSize : {8, 9, 10, 11, 12, 14, 16, 18, 20, 24, 28, 36, 48})
        m_pSize->addItem(QString::number(nSize));
    m_pSize->setFixedWidth(fontMetrics().horizontalAdvance(QStringLiteral("00")) + 44);
    QToolBar* pFormato = m_apToolBars[Formato];
    pFormato->addWidget(m_pFuente);
    pFormato->addWidget(m_pSize);
    m_pColor =
        pFormato->addAction(ZCIconos::Get(ZCIconos::Paleta), tr("Color del texto"), this, &ZTextEdit::EligeColor);
    connect(m_pFuente, QOverload<int>::of(&QComboBox::activated), this, [this] {
        QTextCharFormat formato;
        formato.setFontFamily(m_pFuente->currentFont().family());
        CambiaFormato(formato);
        m_pTextEdit->setFocus();
    });
    connect(m_pSize, &QComboBox::textActivated, this, [this](const QString& szSize) {
        if (const double dSize = szSize.toDouble(); dSize > 0) {
            QTextCharFormat formato;
            formato.setFontPointSize(dSize);
            CambiaFormato(formato);
        }
        m_pTextEdit->setFocus();
    });
}

void ZTextEdit::CreaMenuContexto()
{
    const auto anade = [this](const QString& szTexto, QKeySequence::StandardKey eTecla, void (QTextEdit::*pSlot)()) {
        auto* pAction = new QAction(szTexto, m_pTextEdit);
        pAction->setShortcut(eTecla);
        // The text area has these keys already; here they are only shown.
        pAction->setShortcutContext(Qt::WidgetShortcut);
        connect(pAction, &QAction::triggered, m_pTextEdit, pSlot);
        m_pTextEdit->addAction(pAction);
        return pAction;
    };
    const auto separador = [this] {
        auto* pAction = new QAction(m_pTextEdit);
        pAction->setSeparator(true);
        m_pTextEdit->addAction(pAction);
    };
    QAction* pDeshacer = anade(tr("&Deshacer"), QKeySequence::Undo, &QTextEdit::undo);
    QAction* pRehacer = anade(tr("&Rehacer"), QKeySequence::Redo, &QTextEdit::redo);
    separador();
    QAction* pCortar = anade(tr("Cor&tar"), QKeySequence::Cut, &QTextEdit::cut);
    QAction* pCopiar = anade(tr("&Copiar"), QKeySequence::Copy, &QTextEdit::copy);
    anade(tr("&Pegar"), QKeySequence::Paste, &QTextEdit::paste);
    separador();
    anade(tr("&Seleccionar todo"), QKeySequence::SelectAll, &QTextEdit::selectAll);
    for (QAction* pAction : {pDeshacer, pRehacer, pCortar, pCopiar})
        pAction->setEnabled(false);
    connect(m_pTextEdit, &QTextEdit::undoAvailable, pDeshacer, &QAction::setEnabled);
    connect(m_pTextEdit, &QTextEdit::redoAvailable, pRehacer, &QAction::setEnabled);
    connect(m_pTextEdit, &QTextEdit::copyAvailable, pCopiar, &QAction::setEnabled);
    connect(m_pTextEdit, &QTextEdit::copyAvailable, pCortar,
            [this, pCortar](bool bHay) { pCortar->setEnabled(bHay && !isReadOnly()); });
}

void ZTextEdit::CambiaFormato(const QTextCharFormat& formato)
{
    // Without a selection the word at the cursor changes, and what is typed next.
    QTextCursor cursor = m_pTextEdit->textCursor();
    if (!cursor.hasSelection())
        cursor.select(QTextCursor::WordUnderCursor);
    cursor.mergeCharFormat(formato);
    m_pTextEdit->mergeCurrentCharFormat(formato);
}

void ZTextEdit::PonLista(int nEstilo)
{
    QTextCursor cursor = m_pTextEdit->textCursor();
    cursor.beginEditBlock();
    QTextList* pLista = cursor.currentList();
    if (nEstilo == SangriaMas || nEstilo == SangriaMenos) {
        const int nPaso = nEstilo == SangriaMas ? 1 : -1;
        if (pLista) {
            QTextListFormat formato = pLista->format();
            formato.setIndent(qMax(1, formato.indent() + nPaso));
            cursor.createList(formato);
        } else {
            QTextBlockFormat formato = cursor.blockFormat();
            formato.setIndent(qMax(0, formato.indent() + nPaso));
            cursor.setBlockFormat(formato);
        }
    } else if (pLista && pLista->format().style() == nEstilo) {
        pLista->remove(cursor.block());
        QTextBlockFormat formato = cursor.blockFormat();
        formato.setIndent(0);
        cursor.setBlockFormat(formato);
    } else {
        cursor.createList(QTextListFormat::Style(nEstilo));
    }
    cursor.endEditBlock();
    ActualizaFormato();
}

void ZTextEdit::EligeColor()
{
    auto* pBoton = qobject_cast<QToolButton*>(m_apToolBars[Formato]->widgetForAction(m_pColor));
    auto* pPaleta = new ZCPaletaWidget(&ColoresTexto(), pBoton, true, true);
    pPaleta->setAttribute(Qt::WA_DeleteOnClose);
    pPaleta->setHorizontal(4);
    pPaleta->setFocoEnColor(m_pTextEdit->textColor());
    connect(pPaleta, &ZCPaletaWidget::colorSelected, this, [this](const QColor& color) {
        QTextCharFormat formato;
        formato.setForeground(color);
        CambiaFormato(formato);
        m_pTextEdit->setFocus();
    });
    pPaleta->show();
}

void ZTextEdit::ActualizaFormato()
{
    const QTextCharFormat formato = m_pTextEdit->currentCharFormat();
    const auto marca = [this](EGrupo eGrupo, int nValor, bool bMarcada) {
        const QList<QAction*> aActions = m_apAcciones[eGrupo]->actions();
        for (QAction* pAction : aActions) {
            if (pAction->data().toInt() == nValor)
                pAction->setChecked(bMarcada);
        }
    };
    marca(Estilos, Negrita, formato.fontWeight() >= QFont::Bold);
    marca(Estilos, Cursiva, formato.fontItalic());
    marca(Estilos, Subrayado, formato.fontUnderline());
    marca(Estilos, Tachado, formato.fontStrikeOut());
    marca(Alineacion, int(m_pTextEdit->alignment() & Qt::AlignHorizontal_Mask & ~Qt::AlignAbsolute), true);
    const QTextList* pLista = m_pTextEdit->textCursor().currentList();
    marca(Numeracion, QTextListFormat::ListDisc, pLista && pLista->format().style() == QTextListFormat::ListDisc);
    marca(Numeracion, QTextListFormat::ListDecimal, pLista && pLista->format().style() == QTextListFormat::ListDecimal);

    const QFont fuente = formato.font().resolve(m_pTextEdit->font());
    m_pFuente->setCurrentFont(fuente);
    m_pSize->setCurrentText(QString::number(qRound(QFontInfo(fuente).pointSizeF())));
}

void ZTextEdit::ActualizaToolBars()
{
    const bool bBarra = m_bEnriquecido && m_bToolbarVisible && !isReadOnly();
    for (int i = 0; i < NumGrupos; ++i)
        m_apToolBars[i]->setVisible(m_abGrupoVisible[i]);
    m_pBarra->setVisible(bBarra && std::find(m_abGrupoVisible, m_abGrupoVisible + NumGrupos, true) !=
                                       m_abGrupoVisible + NumGrupos);
}

void ZTextEdit::SetToolbarVisible(bool bVisible)
{
    m_bToolbarVisible = bVisible;
    ActualizaToolBars();
}

void ZTextEdit::SetGrupoVisible(EGrupo eGrupo, bool bVisible)
{
    m_abGrupoVisible[eGrupo] = bVisible;
    m_apAcciones[eGrupo]->setVisible(bVisible);
    ActualizaToolBars();
}

void ZTextEdit::SetEstiloBotones(Qt::ToolButtonStyle eEstilo)
{
    for (QToolBar* pToolBar : m_apToolBars)
        pToolBar->setToolButtonStyle(eEstilo);
}

void ZTextEdit::SetMenuContexto(bool bMenu)
{
    m_bMenuContexto = bMenu;
    m_pTextEdit->setContextMenuPolicy(bMenu ? Qt::ActionsContextMenu : Qt::NoContextMenu);
}

void ZTextEdit::SetAceptaTextoEnriquecido(bool bAcepta)
{
    m_bEnriquecido = bAcepta;
    m_pTextEdit->setAcceptRichText(bAcepta);
    for (QActionGroup* pAcciones : m_apAcciones)
        pAcciones->setEnabled(bAcepta && !isReadOnly());
    ActualizaToolBars();
}

void ZTextEdit::SetReadOnly(bool bReadOnly)
{
    m_pTextEdit->setReadOnly(bReadOnly);
    m_pTextEdit->viewport()->setBackgroundRole(bReadOnly ? QPalette::Window : QPalette::Base);
    SetAceptaTextoEnriquecido(m_bEnriquecido);
}

QString ZTextEdit::GetText() const
{
    if (m_pTextEdit->document()->isEmpty())
        return QString();
    return m_bEnriquecido ? m_pTextEdit->toHtml() : m_pTextEdit->toPlainText();
}

void ZTextEdit::SetText(const QString& szTexto)
{
    if (m_bEnriquecido && Qt::mightBeRichText(szTexto))
        m_pTextEdit->setHtml(szTexto);
    else
        m_pTextEdit->setPlainText(szTexto);
    m_pTextEdit->document()->setModified(false);
}
