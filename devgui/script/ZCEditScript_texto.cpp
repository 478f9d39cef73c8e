/*
 * Moves text between the code editor and its store, which is a script file or an object's handler,
 * and looks after write permission, cursor and search. What is typed goes from onTextChanged to
 * Guarda; what changes outside comes back through reload and Muestra. Typing into a handler is
 * gathered into one undo step, `m_paso`, which EmpiezaTecleo opens and TerminaTecleo closes. When
 * the document goes or may not be written, the text stays on show and the editor turns read-only.
 */
#include "core/kinds/EventoSlot.h"
#include "core/model/TextoBanco.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/web/ZCWebView.h"

#include <Qsci/qsciscintilla.h>

#include <QLabel>
#include <QScopedValueRollback>

// The editor shows what is stored, and what is typed there is stored at once. Whoever puts a text into the editor holds
// `m_sincronizando`, so that it does not come back.

bool ZCEditScript::LeeGuardado(QByteArray& utf8) const
{
    // False means that the content of the file is not text. With neither file nor handler the
    // result is true and the text empty.
    utf8.clear();
    if (m_fichero)
        return LeeTexto(*m_fichero, utf8);
    if (m_evento)
        utf8 = GetFileScriptEventoSlot(m_evento).toUtf8();
    return true;
}

void ZCEditScript::Muestra(const QByteArray& utf8)
{
    const QScopedValueRollback<bool> sincronizando(m_sincronizando, true);
    PonTextoEditor(m_editor, utf8);
}

void ZCEditScript::reload()
{
    if (!m_editor || (!m_fichero && !m_evento))
        return;
    QByteArray utf8;
    const bool esTexto = LeeGuardado(utf8);
    // This decoding loses bytes: zeros and broken sequences turn into replacement characters.
    // `m_esTexto` becomes false below, and with it SePuedeEscribir refuses to store the result
    // over the file.
    if (!esTexto) // to be looked at alone
        utf8 =
            QString::fromUtf8(m_fichero->GetContenido()).replace(QChar(0), QChar(QChar::ReplacementCharacter)).toUtf8();
    // Compared before Muestra replaces the text, as afterwards the difference could no longer be
    // seen.
    const bool cambia = GetTextoEditor(m_editor) != utf8;
    Muestra(utf8);
    if (esTexto != m_esTexto) {
        m_esTexto = esTexto;
        ActualizaSoloLectura();
    }
    if (cambia)
        PideRehacerPagina();
}

bool ZCEditScript::Guarda(const QByteArray& utf8)
{
    if (!SePuedeEscribir(false))
        return false;
    if (m_fichero) {
        CambiaTexto(*m_fichero, utf8);
    } else {
        // The step and the notice to the views must come before the change. A step already open is
        // kept, so a run of keystrokes is undone as one.
        EmpiezaTecleo();
        SetFileScriptEventoSlot(m_evento, QString::fromUtf8(utf8));
    }
    return true;
}

void ZCEditScript::onTextChanged()
{
    if (m_sincronizando)
        return;
    QuitaMarcaCorregida();
    {
        // While this is held, a notice about the file being stored does not make OnItemModificado
        // reload it under the cursor.
        const QScopedValueRollback<bool> sincronizando(m_sincronizando, true);
        if (Guarda(GetTextoEditor(m_editor))) {
            PideRehacerPagina();
            return;
        }
    }
    // The lock has gone under the typing hand. The editor takes no other text while it tells of this one.
    QMetaObject::invokeMethod(this, &ZCEditScript::reload, Qt::QueuedConnection);
    ActualizaSoloLectura();
}

// Who may write

bool ZCEditScript::SePuedeEscribir(bool avisa) const
{
    // Four things must hold: there is a document, its content is text, nobody has asked for
    // read-only, and the box may be edited.
    return (m_fichero || m_evento) && m_esTexto && !m_soloLectura && SePuedeEditar(m_caja.data(), avisa);
}

void ZCEditScript::setReadOnly(bool ro)
{
    if (!m_editor)
        return;
    m_soloLectura = ro;
    ActualizaSoloLectura();
}

void ZCEditScript::PonAviso(const QString& texto)
{
    m_aviso->setText(texto);
    m_aviso->setVisible(!texto.isEmpty());
}

void ZCEditScript::ActualizaSoloLectura()
{
    // Can be called before the editor and its actions have been made.
    if (!m_editor || !m_cortar)
        return;
    const bool puede = SePuedeEscribir(false);
    m_editor->setReadOnly(!puede);
    // The first that applies is shown: a lost document goes before unreadable content, and that
    // before template code.
    if (!m_fichero && !m_evento)
        PonAviso(tr("Esto ya no existe en el proyecto. El texto se puede copiar, pero no se guarda."));
    else if (!m_esTexto)
        PonAviso(tr("Esto no es un texto, o está dañado. Se muestra lo que se puede leer, sin poder cambiarlo."));
    else if (m_conPlantilla)
        PonAviso(tr("Hay código entre <? o <%, que no se puede cambiar en \"Página\": hágalo en \"Código fuente\"."));
    else
        PonAviso(QString());
    // The page is stricter than the editor: template code can be changed in the source, but not
    // here.
    if (m_web)
        m_web->SetEditable(puede && !m_conPlantilla);
    ActualizaAcciones(puede);
}

// The document

void ZCEditScript::BuscaDocumento()
{
    // A file is found by `m_senda`, a handler by `m_camino`. Each is looked up while its pointer
    // is null, so a call with the document already found just brings the read-only state up to
    // date.
    if (!m_senda.isEmpty() && !m_fichero) {
        ZCBankItem* item = GetEstibador()->GetFileScript(m_senda);
        if (item && !item->EsCarpeta())
            m_fichero = static_cast<ZCBankFile*>(item);
        reload();
    } else if (!m_camino.IsEmpty() && !m_evento) {
        ZCMapObjeto* evento = m_camino.GetObjeto();
        // Language 1 is JavaScript; a handler in another one is not taken.
        if (evento && GetLenguajeEventoSlot(evento) == 1)
            m_evento = evento;
    }
    ActualizaSoloLectura();
}

void ZCEditScript::OnItemModificado(ZCBankItem* item)
{
    if (!m_fichero)
        return;
    if (item == m_fichero && !m_sincronizando)
        reload();
    // A changed folder may have altered the path of a file below it, so the path is read again for
    // folders as well as for the file itself. If it is still the same, no new name is announced.
    const QString senda = item == m_fichero || item->EsCarpeta() ? m_fichero->GetFullPath() : m_senda;
    if (senda == m_senda)
        return;
    m_senda = senda;
    emit nombreCambiado(GetNombre());
}

void ZCEditScript::OnItemBorrado(ZCBankItem* item)
{
    // A folder takes its files with it, so the search climbs from the file through its parents.
    for (const ZCBankItem* mio = m_fichero; mio; mio = mio->GetPadre())
        if (mio == item) {
            // Once it has gone: with a newer box another one comes.
            QMetaObject::invokeMethod(this, &ZCEditScript::BuscaDocumento, Qt::QueuedConnection);
            return;
        }
}

// Typing into a handler

void ZCEditScript::EmpiezaTecleo()
{
    if (m_paso || !m_evento)
        return;
    m_paso = std::make_unique<PasoEdicion>(m_pila, m_evento, ZCUndoCommandMO::cambioModificar);
    int propiedad = EventoSlot_Script, comun = -1;
    // The views hear of the change before it is made; TerminaTecleo sends the matching notice when
    // the typing ends.
    ZCView::NotificaVistas(this, NotificacionPreModificar, m_evento, &propiedad, &comun, nullptr, nullptr, nullptr);
}

void ZCEditScript::TerminaTecleo()
{
    if (!m_paso)
        return;
    // If the handler has gone there is nothing to announce, but the step is closed all the same.
    if (m_evento) {
        int propiedad = EventoSlot_Script, comun = -1;
        ZCView::NotificaVistas(this, NotificacionModificado, m_evento, &propiedad, &comun, nullptr, nullptr, nullptr);
    }
    m_paso.reset();
}

void ZCEditScript::DevuelveTecleado()
{
    if (!m_tecleadoPendiente || !m_evento)
        return; // the undo has taken the handler, too: when that comes back, so does this
    // Cleared before storing, so the text is put back once. If the store already holds it no step
    // is opened, and if storing is refused the editor goes back to what is stored.
    m_tecleadoPendiente = false;
    QByteArray guardado;
    if (LeeGuardado(guardado) && guardado == GetTextoEditor(m_editor))
        return;
    if (!Guarda(GetTextoEditor(m_editor)))
        reload();
    // Without the focus nobody is typing, so the step that Guarda has opened need not wait for
    // more.
    if (!m_editor->hasFocus())
        TerminaTecleo();
}

// Cursor

void ZCEditScript::Inserta(const QString& texto)
{
    if (!m_editor || !SePuedeEscribir(true))
        return;
    int linea = 0, columna = 0;
    m_editor->getCursorPosition(&linea, &columna);
    m_editor->insertAt(texto, linea, columna);
    // Leaves the cursor behind the new text: "abc" inserted at column 4 leaves it at 7.
    m_editor->setCursorPosition(linea, columna + texto.size());
    m_editor->setFocus();
}

void ZCEditScript::InsertTextEditorAtCurrentPos(const QString& texto) { Inserta(texto); }

/// The editor counts bytes; people and searches count characters.
void ZCEditScript::Selecciona(int posicion, int longitud)
{
    int linea = 0, columna = 0;
    m_editor->lineIndexFromPosition(posicion, &linea, &columna);
    m_editor->ensureLineVisible(linea);
    if (longitud == -1) {
        m_editor->setCursorPosition(linea, columna);
        return;
    }
    // No character needs more than 4 bytes in UTF-8, so this piece is long enough, and the rest of
    // a long text is not decoded. For "año" and a length of 3, up to 12 bytes are taken; the first
    // three characters turned back into UTF-8 give 4 bytes, as ñ has two.
    const QByteArray detras = GetTextoEditor(m_editor).mid(posicion, 4 * longitud);
    const int bytes = QString::fromUtf8(detras).left(longitud).toUtf8().size();
    int hastaLinea = 0, hastaColumna = 0;
    m_editor->lineIndexFromPosition(posicion + bytes, &hastaLinea, &hastaColumna);
    m_editor->setSelection(linea, columna, hastaLinea, hastaColumna);
}

void ZCEditScript::SetPos(int linea, int columna, int longitud)
{
    if (!m_editor)
        return;
    // Line and column count from 1, and the column counts characters. The text before it is turned
    // into UTF-8 to get bytes: column 3 of "ñu = 1" has "ñu" before it, which adds 3 bytes, not 2.
    const int inicio = m_editor->positionFromLineIndex(linea - 1, 0);
    Selecciona(inicio + m_editor->text(linea - 1).left(columna - 1).toUtf8().size(), longitud);
}

void ZCEditScript::SetPosAt(int posicion, int longitud)
{
    if (m_editor)
        Selecciona(posicion, longitud);
}

// Search in this text

bool ZCEditScript::findFirst()
{
    // A line and index of -1 make the editor search from the cursor.
    return m_editor && m_editor->findFirst(m_buscado, m_expresionRegular, m_mayusculas, m_palabras, m_vuelta,
                                           m_adelante, -1, -1, true, false);
}

bool ZCEditScript::onBuscar(const QString& szText, bool bCaseSensitive)
{
    // These settings stay for onBuscarNext and onBuscarPrev, which change the direction alone.
    m_buscado = szText;
    m_expresionRegular = false;
    m_mayusculas = bCaseSensitive;
    m_palabras = false;
    m_vuelta = true;
    return onBuscarNext();
}

bool ZCEditScript::onBuscarNext()
{
    m_adelante = true;
    return findFirst();
}

bool ZCEditScript::onBuscarPrev()
{
    m_adelante = false;
    if (m_editor && m_editor->hasSelectedText()) { // not the same again
        int linea = 0, columna = 0, hastaLinea = 0, hastaColumna = 0;
        m_editor->getSelection(&linea, &columna, &hastaLinea, &hastaColumna);
        // From the start of the selection, the search backwards meets the match before it.
        m_editor->setCursorPosition(linea, columna);
    }
    return findFirst();
}
