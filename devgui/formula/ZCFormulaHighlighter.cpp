/*
 * Colours a formula block by block: LexicoFormula splits the text into pieces, and the class of a
 * piece selects one of the formats in m_formatos. The state of a block is the type of the name or
 * text still open at its end, or -1, and the next block starts from it. After SoloLoVisible,
 * formats are set only for pieces that touch the range from m_desde to m_hasta. A paint event that
 * shows something outside that range queues ColoreaLoVisible, which moves the range and colours
 * again.
 */
#include "devgui/formula/ZCFormulaHighlighter.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/LexicoFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/CajasFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/script/EditorCodigo.h"

#include <QEvent>
#include <QGuiApplication>
#include <QPalette>
#include <QScrollBar>
#include <QTextBlock>
#include <QTextEdit>

ZCFormulaHighlighter::ZCFormulaHighlighter(QTextDocument* parent) : QSyntaxHighlighter(parent)
{
    // The entries stand in the order of ETipoTextoFormula, which indexes them: Literal is 4 and
    // gets the fifth entry, dark green. A new type needs an entry at the same place here and in
    // the openings of highlightBlock.
    const struct
    {
        Qt::GlobalColor color;
        bool negrita, cursiva;
    } formatos[] = {
        {Qt::blue, false, false},    {Qt::darkCyan, false, false},    {Qt::darkCyan, false, true},
        {Qt::darkRed, false, false}, {Qt::darkGreen, false, false},   {Qt::darkMagenta, false, true},
        {Qt::blue, false, true},     {Qt::darkMagenta, false, false}, {Qt::darkMagenta, true, false},
        {Qt::darkCyan, true, false}, {Qt::darkMagenta, true, true},
    };
    for (const auto& f : formatos) {
        QTextCharFormat formato;
        formato.setForeground(ColorCodigo(f.color, QGuiApplication::palette()));
        if (f.negrita)
            formato.setFontWeight(QFont::Bold);
        if (f.cursiva)
            formato.setFontItalic(true);
        m_formatos.append(formato);
    }
}

void ZCFormulaHighlighter::SetOrigen(const ZCMapObjeto* origen)
{
    m_origen = origen;
    rehighlight();
}

constexpr int caracteresAlrededor = 1000;

void ZCFormulaHighlighter::SoloLoVisible(QTextEdit* editor)
{
    m_editor = editor;
    // Before anything is painted, the range covers the first 2000 characters, from the initial
    // m_desde of 0.
    m_hasta = 2 * caracteresAlrededor;
    // A text edit paints in its viewport, so the paint events arrive there and not at the editor
    // itself.
    editor->viewport()->installEventFilter(this);
}

static int PosicionEn(const QTextEdit* editor, const QPoint& punto)
{
    return editor->cursorForPosition(punto).position();
}

/// What comes into sight is first noticed when it is painted.
bool ZCFormulaHighlighter::eventFilter(QObject* visor, QEvent* evento)
{
    if (evento->type() == QEvent::Paint && m_editor) {
        const QRect visto = m_editor->viewport()->rect();
        // The call is queued because colouring again changes the layout, which must not happen in
        // the middle of painting.
        if (PosicionEn(m_editor, visto.topLeft()) < m_desde || PosicionEn(m_editor, visto.bottomRight()) > m_hasta)
            QMetaObject::invokeMethod(this, &ZCFormulaHighlighter::ColoreaLoVisible, Qt::QueuedConnection);
    }
    return QSyntaxHighlighter::eventFilter(visor, evento);
}

void ZCFormulaHighlighter::ColoreaLoVisible()
{
    // The editor may have been destroyed between the queueing and this call.
    if (!m_editor)
        return;
    const QRect visto = m_editor->viewport()->rect();
    // With characters 5000 to 6000 in sight the range becomes 4000 to 7000, so small scrolls need
    // no new colouring.
    m_desde = qMax(0, PosicionEn(m_editor, visto.topLeft()) - caracteresAlrededor);
    m_hasta = PosicionEn(m_editor, visto.bottomRight()) + caracteresAlrededor;
    // Where bold letters are wider, lines break elsewhere above; what is looked at stays in its place.
    const QTextCursor arriba = m_editor->cursorForPosition(visto.topLeft());
    const int altura = m_editor->cursorRect(arriba).top();
    rehighlight();
    QScrollBar* barra = m_editor->verticalScrollBar();
    // If the top line has moved from height 0 to 30, the bar advances by 30 and the line is back
    // at 0.
    barra->setValue(barra->value() + m_editor->cursorRect(arriba).top() - altura);
}

/// -1 for a number or an unknown word.
int ZCFormulaHighlighter::TipoDePalabra(const QString& palabra) const
{
    // Local variables are tested first, so one with the name of a system variable is coloured as
    // local. Without an origin none are known.
    const ZCSubcaja* locales = m_origen ? m_origen->GetVariablesLocales() : nullptr;
    if (locales && locales->contains(LeeIdentificadorFormula(palabra)))
        return VariableLocal;
    // The first empty identifier ends the list of system variables.
    for (int n = 0; !ZCCalculador::GetIDVariableSistema(n).isEmpty(); ++n)
        if (ZCCalculador::GetIDVariableSistema(n) == palabra)
            return VariableSistema;
    return -1;
}

void ZCFormulaHighlighter::highlightBlock(const QString& text)
{
    // What the block before it left open is opened again.
    static const char* const aperturas[] = {"#", "$", "", "", "\"", "", "", "dll:", "fun:", "~", "rfc:"};
    const int heredado = previousBlockState();
    // A block that follows an open text has state 4 and is read with a quote put before it.
    // Without that, the lexer would take the rest of the text for names and operators.
    const QString apertura = heredado >= 0 ? QString::fromLatin1(aperturas[heredado]) : QString();
    const QString texto = apertura + MostradoParaLexico(text);
    LexicoFormula lexico(texto, true);
    const int fin = lexico.GetCompacto().size();
    const int bloque = currentBlock().position();
    int estado = -1;
    LexicoFormula::Clase anterior = LexicoFormula::fin, anteanterior = LexicoFormula::fin;
    for (LexicoFormula::Pieza p = lexico.Siguiente(); p.clase != LexicoFormula::fin; p = lexico.Siguiente()) {
        int tipo = -1;
        int antes = 0; // signs that belong to it and stand before it
        int despues = 0;
        // A piece that reaches the end of the compacted text may go on in the next block. Closed
        // texts and plain words take this back below.
        bool abierto = p.inicio + p.largo == fin;
        switch (p.clase) {
        case LexicoFormula::campo: tipo = Campo, antes = 1; break;
        case LexicoFormula::campoExtension: tipo = Campo, antes = 2; break;
        case LexicoFormula::variableGlobal: tipo = VariableGlobal, antes = 1; break;
        case LexicoFormula::constante: tipo = Constante, antes = 1; break;
        case LexicoFormula::funcionProceso: tipo = FuncionProceso, antes = 4; break;
        case LexicoFormula::funcionDll: tipo = FuncionDll, antes = 4; break;
        case LexicoFormula::funcionRemota: tipo = FuncionRemota, antes = 4; break;
        case LexicoFormula::literal: tipo = Literal, antes = despues = 1, abierto = false; break;
        case LexicoFormula::literalAbierto: tipo = Literal; break;
        case LexicoFormula::llamada: {
            // The functions are looked up with their opening parenthesis, which the piece does not
            // include.
            const QString llamada = lexico.GetTexto(p) + QLatin1Char('(');
            const bool deCampo =
                anterior == LexicoFormula::dosPuntos &&
                (anteanterior == LexicoFormula::campo || anteanterior == LexicoFormula::campoExtension);
            if (deCampo && ZCCalculador::AveriguaFuncionCampo(llamada.constData()) >= 0)
                tipo = FuncionCampo;
            else if (!deCampo && ZCCalculador::AveriguaFuncion(llamada.constData()) >= 0)
                tipo = Funcion;
            break;
        }
        case LexicoFormula::palabra:
            tipo = TipoDePalabra(lexico.GetTexto(p).toString());
            abierto = false;
            break;
        default: break;
        }
        // Recorded before pieces without a colour are skipped, since the test for field functions
        // needs to see the colon and the field before it.
        anteanterior = anterior;
        anterior = p.clase;
        if (tipo < 0)
            continue;
        // Pieces count in the compacted text; PosicionOriginal leads back to the text read, and
        // the length of the opening is then taken off. If no characters were dropped, the block
        // cd" after an open text is read as "cd", with the piece at 1 and length 2. The last
        // position is 3, the start is limited to 0, and the length is 3 - 1 + 1 - 0 = 3.
        const int ultimo = p.inicio + p.largo + despues - 1;
        const int desde = qMax(0, lexico.PosicionOriginal(p.inicio - antes) - apertura.size());
        const int largo = ultimo < p.inicio - antes ? 0 : lexico.PosicionOriginal(ultimo) - apertura.size() + 1 - desde;
        if (largo > 0 && bloque + desde <= m_hasta && bloque + desde + largo >= m_desde)
            setFormat(desde, largo, m_formatos.at(tipo));
        // Set even when the piece lies outside the coloured range, because later blocks depend on
        // the state.
        if (abierto)
            estado = tipo;
    }
    setCurrentBlockState(estado);
}

#include "moc_ZCFormulaHighlighter.cpp"
