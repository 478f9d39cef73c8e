/*
 * Checks the JavaScript in the editor, marks the faulty line, and keeps the breakpoint action in
 * step with the objects that run the script. The check works on the text with its includes
 * resolved, so the line it reports is mapped back to a line of the editor before it is shown.
 * `m_lineaError` holds that line, or -1 while no mark stands. For a script file, BuscaUsuarios
 * fills `m_usuarios` with the objects that use it and OnCambiaUsuario amends it one object at a
 * time; for a handler, `m_evento` alone carries the breakpoint style.
 */
#include "basegui/app/ZCAction.h"
#include "basegui/drawing/ZCTonos.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/script/SintaxisScript.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCEditScript.h"

#include <Qsci/qsciscintilla.h>
#include <Qsci/qscistyle.h>

// The syntax check, and where scripts are interrupted.

static const int estiloAviso = 40; // the first that no lexer uses for scripts

// Typing on the marked line takes the mark away, typing elsewhere leaves it. The annotation is
// looked up on the cursor's line, not by `m_lineaError`: lines added above move the annotation,
// while the stored number stays as it was.
void ZCEditScript::QuitaMarcaCorregida()
{
    int linea = 0, columna = 0;
    m_editor->getCursorPosition(&linea, &columna);
    if (m_lineaError == -1 || m_editor->annotation(linea).isEmpty())
        return;
    m_editor->clearAnnotations();
    m_lineaError = -1;
}

void ZCEditScript::onCheckSyntaxJS()
{
    if (!m_editor || m_tipoFichero != ficheroJs)
        return;
    if (m_lineaError != -1) {
        m_editor->clearAnnotations(); // it has moved with its line
        m_lineaError = -1;
    }
    const QByteArray texto = GetTextoEditor(m_editor);
    const SintaxisScript sintaxis = CompruebaSintaxis(QString::fromUtf8(ResuelveIncludes(texto, m_caja)));
    switch (sintaxis.estado) {
    case SintaxisScript::correcto: GetGestorMensajes()->Send(ZCGestorMensajes::Salida2, tr("Script correcto")); return;
    case SintaxisScript::incompleto:
        GetGestorMensajes()->Send(ZCGestorMensajes::Salida2, tr("El script está incompleto"), ZCGestorMensajes::Aviso);
        return;
    case SintaxisScript::error: break;
    }
    // Counts from 0, as the editor does; what people read and what SetPos takes is one more.
    m_lineaError = LineaSinResolver(texto, sintaxis.linea, m_caja);
    // The column is that of the faulty line, which may have come with an include.
    const int columna = isIncludeLine(m_lineaError) ? 1 : sintaxis.columna;
    QString motivo = sintaxis.motivo;
    // For an error inside an included file the message starts with the place in that file: the
    // line in the resolved text, less the lines that come before the include.
    if (const QString senda = GetSendaInclude(m_editor->text(m_lineaError)); !senda.isEmpty())
        motivo.prepend(LugarIncluido(senda, sintaxis.linea - LineasAntes(texto, m_lineaError, m_caja), m_caja) +
                       QLatin1String(": "));
    // A length of -1 puts the cursor there and selects nothing.
    SetPos(m_lineaError + 1, columna, -1);
    const QPalette paleta = m_editor->palette();
    const QColor rojo = ZCTonos::Error(paleta);
    const QsciStyle estilo(estiloAviso, QString(), rojo, ZCTonos::Mezcla(paleta.color(QPalette::Base), rojo, 0.1),
                           m_editor->font(), true);
    m_editor->annotate(m_lineaError, tr("Error en script") + QStringLiteral(": %1").arg(motivo), estilo);
    GetGestorMensajes()->Send(ZCGestorMensajes::Salida2,
                              tr("Error en script") +
                                  QStringLiteral(" %1,%2: %3").arg(m_lineaError + 1).arg(columna).arg(motivo),
                              ZCGestorMensajes::Critico);
}

// Breakpoints: a style of the objects that run the script

void ZCEditScript::BuscaUsuarios()
{
    // Cleared before the test, so that a handler, or a file that is not JavaScript, ends up with
    // no users.
    m_usuarios.clear();
    if (!m_fichero || m_tipoFichero != ficheroJs)
        return;
    QList<ZCIdentificadorTotal> usuarios;
    GetEstibador()->GetObjetosQueUsanElScript(m_senda, usuarios);
    for (const ZCIdentificadorTotal& usuario : qAsConst(usuarios))
        if (ZCMapObjeto* objeto = usuario.GetMapObjeto())
            m_usuarios.append(objeto);
}

void ZCEditScript::OnCambiaUsuario(ZCMapObjeto* objeto, bool borrado)
{
    if (!m_debug || !objeto || m_tipoFichero != ficheroJs)
        return;
    if (m_fichero) {
        // A notice is about one object: nobody else is looked at.
        ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
        if (!principal)
            return;
        // A deletion ends the use when the principal object itself goes. When one of its
        // subobjects goes, the principal is asked again.
        const bool usa = !(borrado && objeto == principal) && principal->UsasElScript(m_senda);
        // Taken out in any case and appended again if it still uses the script, so repeated
        // notices do not list it twice.
        const bool usaba = m_usuarios.removeAll(principal) > 0;
        if (usa)
            m_usuarios.append(principal);
        if (!usa && !usaba)
            return;
    }
    updateActionDebugJS();
}

void ZCEditScript::updateActionDebugJS()
{
    if (!m_debug)
        return;
    // A handler shows its own style. For a file one user with the breakpoint is enough: if A lacks
    // it and B has it, the action is checked, and the next click clears both.
    if (m_evento) {
        m_debug->setChecked(m_evento->TieneEstilo(eoPuntoInterrupcion));
        return;
    }
    bool hay = false, marcado = false;
    for (const QPointer<ZCMapObjeto>& objeto : qAsConst(m_usuarios)) {
        hay |= !objeto.isNull();
        marcado |= objeto && objeto->TieneEstilo(eoPuntoInterrupcion);
    }
    m_debug->setEnabled(hay);
    m_debug->setChecked(marcado);
}

void ZCEditScript::onDebugJS(bool bChecked)
{
    // Typing that is still open is closed first, so that the breakpoint does not fall into its
    // undo step.
    TerminaTecleo();
    // A copy, since OnCambiaUsuario alters `m_usuarios`.
    QList<QPointer<ZCMapObjeto>> objetos = m_usuarios;
    if (m_evento)
        objetos = {m_evento};
    objetos.removeAll(nullptr);
    // All of them, or none.
    for (const QPointer<ZCMapObjeto>& objeto : qAsConst(objetos))
        if (!SePuedeEditar(objeto, true)) {
            // The click has already switched the action, so a refusal switches it back. No object
            // has been changed yet.
            m_debug->setChecked(!bChecked);
            return;
        }
    for (const QPointer<ZCMapObjeto>& objeto : qAsConst(objetos)) {
        // An object may have gone since the check above.
        if (!objeto)
            continue;
        // The step and the notice live to the end of the loop body and so enclose the change; the
        // notice ends before the step does.
        const PasoEdicion paso(m_getPila ? m_getPila(objeto) : nullptr, objeto, ZCUndoCommandMO::cambioModificar);
        const Anuncio anuncio = Anuncio::Modificacion(objeto, pcEstilos, this);
        objeto->SetEstilos(bChecked ? objeto->GetEstilos() | eoPuntoInterrupcion
                                    : objeto->GetEstilos() & ~eoPuntoInterrupcion);
    }
    if (objetos.isEmpty())
        m_debug->setChecked(false);
}
