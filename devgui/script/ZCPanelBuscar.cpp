/*
 * Searches in one of three scopes, chosen in m_donde: the script in front, through its editor, or
 * the scripts or objects of the box, each through a model that m_arbol shows. Busca starts a
 * search, Siguiente and Anterior walk through it, and Va turns a row into a signal with the place
 * to open. m_buscado serves the editor alone: while it equals the text in the field the search
 * goes on, and clearing it makes the next one start afresh. SetCaja and SetEditor must be told of
 * each change of box or editor, and OnUpdateView has a list searched again after a reload.
 */
#include "devgui/script/ZCPanelBuscar.h"

#include "basegui/models/ZCTreeView.h"
#include "devgui/editors/Edicion.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCFoundInFilesModel.h"
#include "devgui/script/ZCFoundInMapObjetosModel.h"

#include <Qsci/qsciscintilla.h>

#include <QApplication>
#include <QCheckBox>
#include <QComboBox>
#include <QGridLayout>
#include <QHeaderView>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>

ZCPanelBuscar::ZCPanelBuscar(QWidget* parent)
    : QWidget(parent), m_donde(new QComboBox), m_texto(new QLineEdit), m_nuevo(new QLineEdit),
      m_mayusculas(new QCheckBox(tr("Distinguir mayúsculas"))),
      m_heredadas(new QCheckBox(tr("También en lo heredado"))), m_reemplazar(new QPushButton(tr("Reemplazar todo"))),
      m_resultado(new QLabel), m_arbol(new ZCTreeView(this)), m_scripts(new ZCFoundInFilesModel(this)),
      m_objetos(new ZCFoundInMapObjetosModel(this))
{
    // GetDonde casts the index of the row to EDonde, so the order here must be that of the enum.
    m_donde->addItems({tr("En este script"), tr("En los scripts del proyecto"), tr("En los objetos del proyecto")});
    m_donde->setCurrentIndex(enScripts);
    m_texto->setPlaceholderText(tr("Buscar"));
    m_texto->setClearButtonEnabled(true);
    m_nuevo->setPlaceholderText(tr("Reemplazar por"));
    auto* buscar = new QPushButton(tr("Buscar"));

    auto* rejilla = new QGridLayout;
    rejilla->setContentsMargins(4, 4, 4, 4);
    rejilla->setSpacing(6);
    rejilla->addWidget(m_texto, 0, 0);
    rejilla->addWidget(m_donde, 0, 1);
    rejilla->addWidget(buscar, 0, 2);
    rejilla->addWidget(m_nuevo, 1, 0);
    rejilla->addWidget(m_reemplazar, 1, 1);
    rejilla->setColumnStretch(0, 1);
    auto* opciones = new QHBoxLayout;
    opciones->setContentsMargins(4, 0, 4, 4);
    opciones->setSpacing(12);
    opciones->addWidget(m_mayusculas);
    opciones->addWidget(m_heredadas);
    opciones->addWidget(m_resultado, 1);
    auto* columna = new QVBoxLayout(this);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->setSpacing(0);
    columna->addLayout(rejilla);
    columna->addLayout(opciones);
    columna->addWidget(m_arbol, 1);
    // Takes the free height while the tree is hidden, so that the fields stay at the top.
    columna->addStretch(0);
    setFocusProxy(m_texto);

    connect(buscar, &QPushButton::clicked, this, &ZCPanelBuscar::Busca);
    connect(m_texto, &QLineEdit::returnPressed, this, &ZCPanelBuscar::Busca);
    connect(m_reemplazar, &QPushButton::clicked, this, &ZCPanelBuscar::Reemplaza);
    connect(m_nuevo, &QLineEdit::returnPressed, this, &ZCPanelBuscar::Reemplaza);
    connect(m_mayusculas, &QCheckBox::toggled, this, [this] { m_buscado.clear(); }); // another search
    connect(m_donde, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCPanelBuscar::CambiaDonde);
    connect(m_arbol, &QAbstractItemView::activated, this, &ZCPanelBuscar::Va);
    // The filter is there for Escape, which has to work from whichever of these has the focus.
    for (QWidget* widget : {static_cast<QWidget*>(m_texto), static_cast<QWidget*>(m_nuevo),
                            static_cast<QWidget*>(m_arbol), static_cast<QWidget*>(m_donde)})
        widget->installEventFilter(this);
    // The index was set before the signal was connected, so the first state has to be applied by
    // hand; this also gives the tree its model.
    CambiaDonde();
}

ZCPanelBuscar::EDonde ZCPanelBuscar::GetDonde() const { return EDonde(m_donde->currentIndex()); }

Qt::CaseSensitivity ZCPanelBuscar::GetMayusculas() const
{
    return m_mayusculas->isChecked() ? Qt::CaseSensitive : Qt::CaseInsensitive;
}

void ZCPanelBuscar::PonResultado(const QString& texto) { m_resultado->setText(texto); }

void ZCPanelBuscar::PonHallado(bool hallado) { PonResultado(hallado ? QString() : tr("No se ha encontrado.")); }

void ZCPanelBuscar::CambiaDonde()
{
    const EDonde donde = GetDonde();
    // The scope of a single script keeps this model too, though the tree is hidden, so that the
    // list is still there on coming back to the scripts.
    QAbstractItemModel* modelo = m_scripts;
    if (donde == enObjetos)
        modelo = m_objetos;
    // Setting the same model again would collapse the rows and lose the current one. The header
    // comes after setModel, because a section must exist before its resize mode can be set.
    if (m_arbol->model() != modelo) {
        m_arbol->setModel(modelo);
        m_arbol->header()->setStretchLastSection(donde == enObjetos);
        m_arbol->header()->setSectionResizeMode(0,
                                                donde == enObjetos ? QHeaderView::Interactive : QHeaderView::Stretch);
        m_arbol->header()->resizeSection(0, 300);
        m_arbol->expandAll();
    }
    m_arbol->setVisible(donde != enEsteScript);
    m_heredadas->setEnabled(donde != enEsteScript);
    // Objects can be searched but not replaced in, and neither can a single script from here.
    m_nuevo->setEnabled(donde == enScripts);
    m_reemplazar->setEnabled(donde == enScripts);
    m_buscado.clear();
    PonResultado(QString());
}

void ZCPanelBuscar::SetCaja(ZCMapCaja* caja)
{
    // The same box keeps its results. Null is always passed on, even if m_caja has become null by
    // itself.
    if (caja && caja == m_caja)
        return;
    m_caja = caja;
    m_scripts->SetCaja(caja);
    m_objetos->SetCaja(caja);
    PonResultado(QString());
}

void ZCPanelBuscar::SetEditor(ZCEditScript* editor)
{
    if (editor == m_editor)
        return;
    // Otherwise the former editor would go on sending its text to the model.
    disconnect(m_escrito);
    m_editor = editor;
    m_buscado.clear();
    QsciScintilla* codigo = editor ? editor->GetEditor() : nullptr;
    if (!codigo)
        return;
    const auto sigue = [this, editor, codigo] {
        m_scripts->SigueTexto(editor->GetFichero(), editor->GetEvento(), codigo->text());
    };
    m_escrito = connect(codigo, &QsciScintilla::textChanged, this, sigue);
    // Once at the start as well: the editor may already hold changes, and the places must fit what
    // is in it.
    sigue();
}

void ZCPanelBuscar::Abre()
{
    QWidget* foco = QApplication::focusWidget();
    // Only a widget outside is remembered for Escape. Opening the panel again from within keeps
    // the earlier one.
    if (foco && !isAncestorOf(foco))
        m_antes = foco;
    const QsciScintilla* codigo = m_editor ? m_editor->GetEditor() : nullptr;
    if (codigo) {
        // If this changes the scope, CambiaDonde runs at once and clears m_buscado.
        m_donde->setCurrentIndex(enEsteScript);
        const QString elegido = codigo->selectedText();
        // The field has one line, so a selection over several is ignored and the former text
        // stays.
        if (!elegido.isEmpty() && !elegido.contains(QLatin1Char('\n')))
            m_texto->setText(elegido);
    } else if (GetDonde() == enEsteScript) {
        // Without an editor that scope could find nothing; the other two are left as chosen.
        m_donde->setCurrentIndex(enScripts);
    }
    m_texto->setFocus(Qt::ShortcutFocusReason);
    m_texto->selectAll();
}

bool ZCPanelBuscar::eventFilter(QObject* objeto, QEvent* event)
{
    if (event->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(event)->key() == Qt::Key_Escape) {
        if (m_antes)
            m_antes->setFocus(Qt::OtherFocusReason);
        // Consumed even when there is no widget to return to, so that Escape does not go on to
        // whatever surrounds the panel.
        return true;
    }
    return QWidget::eventFilter(objeto, event);
}

// Searching

void ZCPanelBuscar::Busca()
{
    const QString texto = m_texto->text();
    if (texto.isEmpty())
        return;
    switch (GetDonde()) {
    case enEsteScript:
        if (!m_editor || !m_editor->GetEditor()) {
            PonResultado(tr("No hay ningún script delante."));
            return;
        }
        // Enter on the same text means the next hit. Changing the case option, the scope or the
        // editor has cleared m_buscado, and then the search begins anew.
        if (m_buscado == texto) {
            Siguiente();
            return;
        }
        m_buscado = texto;
        PonHallado(m_editor->onBuscar(texto, m_mayusculas->isChecked()));
        return;
    case enScripts: {
        QApplication::setOverrideCursor(Qt::WaitCursor);
        m_scripts->BuscarEnContenidoFiles(texto, GetMayusculas(), m_heredadas->isChecked());
        QApplication::restoreOverrideCursor();
        PonResultado(m_scripts->HayResultados() ? tr("Lugares: %1. Scripts: %2.")
                                                      .arg(m_scripts->GetNumeroLugares())
                                                      .arg(m_scripts->GetNumeroResultados())
                                                : tr("No se ha encontrado."));
        break;
    }
    case enObjetos:
        QApplication::setOverrideCursor(Qt::WaitCursor);
        m_objetos->Buscar(nullptr, m_heredadas->isChecked(), texto, GetMayusculas());
        QApplication::restoreOverrideCursor();
        PonResultado(m_objetos->HayResultados() ? tr("Objetos: %1.").arg(m_objetos->rowCount())
                                                : tr("No se ha encontrado."));
        break;
    }
    // Only the two scopes with a list get here. The first row becomes current without being
    // opened, since opening hangs on activated.
    m_arbol->expandAll();
    m_arbol->setCurrentIndex(m_arbol->model()->index(0, 0));
}

void ZCPanelBuscar::Reemplaza()
{
    const QString texto = m_texto->text();
    // The scope and the right to edit are checked before anything is searched, as Enter in the
    // replacement field leads here too.
    if (texto.isEmpty() || GetDonde() != enScripts || !m_caja || !SePuedeEditar(m_caja.data(), true))
        return;
    m_mayusculas->setChecked(true); // what differs in them is another name
    // Without the inherited scripts, whatever the checkbox says, because the replacement does not
    // touch them and the question must count just what will change.
    if (!m_scripts->BuscarEnContenidoFiles(texto, GetMayusculas(), false)) {
        PonResultado(tr("No se ha encontrado."));
        return;
    }
    m_arbol->expandAll(); // to be seen behind the question
    // Each arg fills the lowest marker left, so the box name gets %3 although it stands between
    // the others in the sentence. Being last, a "%1" within the name is not filled in.
    QMessageBox pregunta(QMessageBox::Question, tr("Reemplazar todo"),
                         tr("Lugares que se cambiarán en %3: %1, en %2 scripts. En los ficheros no se puede deshacer.")
                             .arg(m_scripts->GetNumeroLugares())
                             .arg(m_scripts->GetNumeroResultados())
                             .arg(m_caja->GetNombre()),
                         QMessageBox::Ok | QMessageBox::Cancel, this);
    pregunta.setTextFormat(Qt::PlainText);
    // The panel may be destroyed while the question is open; after that no member may be touched.
    const QPointer<ZCPanelBuscar> yo(this);
    if (pregunta.exec() != QMessageBox::Ok || !yo)
        return;
    m_scripts->ReemplazarEnContenidoFiles(texto, GetMayusculas(), m_nuevo->text());
    m_arbol->expandAll();
    // Counted in the model after the replacement, so these are places in the new texts. Replacing
    // by an empty text leaves that count to what the model keeps.
    PonResultado(tr("Lugares cambiados: %1.").arg(m_scripts->GetNumeroLugares()));
}

void ZCPanelBuscar::OnUpdateView(ZCView*, int code, void*, void*, void*, void*, void*, void*)
{
    // Fifty notices in a row lead to one search: the first sets m_viejo and the rest stop here.
    // The call is queued so that the search runs after the notice has been dealt with.
    if ((code != NotificacionRecargaObjeto && code != NotificacionRecargaProyecto) || m_viejo)
        return;
    m_viejo = true;
    QMetaObject::invokeMethod(this, &ZCPanelBuscar::BuscaOtraVez, Qt::QueuedConnection);
}

void ZCPanelBuscar::BuscaOtraVez()
{
    // Cleared before searching, so that a notice arriving meanwhile can queue another search.
    m_viejo = false;
    const QModelIndex actual = m_arbol->currentIndex();
    // Rows are kept as numbers because the search resets the model and its indexes lose their
    // meaning. A lugar of -1 says that a top row was current.
    const int padre = actual.parent().isValid() ? actual.parent().row() : actual.row();
    const int lugar = actual.parent().isValid() ? actual.row() : -1;
    // The text comes from the model and not from the field, where something else may have been
    // typed since. A list without results is not searched again.
    if (GetDonde() == enScripts && m_scripts->HayResultados())
        m_scripts->BuscarEnContenidoFiles(m_scripts->GetBuscado(), GetMayusculas(), m_heredadas->isChecked());
    else if (GetDonde() == enObjetos && m_objetos->HayResultados())
        m_objetos->Buscar(nullptr, m_heredadas->isChecked(), m_objetos->GetBuscado(), GetMayusculas());
    else
        return;
    m_arbol->expandAll();
    const QModelIndex script = m_arbol->model()->index(padre, 0);
    m_arbol->setCurrentIndex(lugar < 0 ? script : m_arbol->model()->index(lugar, 0, script));
}

// Going through the places

void ZCPanelBuscar::Va(const QModelIndex& index)
{
    if (!index.isValid())
        return;
    if (GetDonde() == enObjetos) {
        // A place row gives its object too. The zeros say that there is no line, column or
        // selection to go to.
        if (const ZCMapObjeto* objeto = m_objetos->GetObjetoAt(index))
            emit lugarEnObjeto(const_cast<ZCMapObjeto*>(objeto), 0, 0, 0);
        return;
    }
    const ZCFoundInFile* hallado = m_scripts->getFoundInFile(index);
    if (!hallado)
        return;
    // A script row leads to its first place. Line and column fall back to 1 when the lists hold
    // nothing for that place.
    const int lugar = index.parent().isValid() ? index.row() : 0;
    const int linea = hallado->lineas.value(lugar, 1);
    const int columna = hallado->columnas.value(lugar, 1);
    const QString& buscado = m_scripts->GetBuscado();
    // If the text is no longer at that place the length is 0, so the place is opened with nothing
    // selected.
    const int longitud = hallado->Esta(lugar, buscado) ? buscado.size() : 0; // selected, to be written over
    // A file is found by its path, a handler through its object. When the handler has gone,
    // nothing is emitted.
    if (hallado->kind == moNinguno)
        emit lugarEnFichero(hallado->ruta, linea, columna, longitud);
    else if (ZCMapObjeto* evento = m_scripts->GetEvento(hallado))
        emit lugarEnObjeto(evento, linea, columna, longitud);
}

void ZCPanelBuscar::Avanza(int paso)
{
    const QAbstractItemModel* modelo = m_arbol->model();
    // All places in one row, across the scripts, so that a step can pass from one script to the
    // next.
    QList<QModelIndex> lugares;
    for (int i = 0; i < modelo->rowCount(); ++i) {
        const QModelIndex padre = modelo->index(i, 0);
        for (int j = 0; j < modelo->rowCount(padre); ++j)
            lugares.append(modelo->index(j, 0, padre));
    }
    if (lugares.isEmpty())
        return;
    const QModelIndex actual = m_arbol->currentIndex();
    // The list holds indexes of column 0, and an index of another column would not compare equal.
    int donde = lugares.indexOf(actual.sibling(actual.row(), 0));
    // With no current row, -1 + 1 gives the first place and 0 - 1, after the wrap, the last one.
    if (!actual.isValid())
        donde = paso > 0 ? -1 : 0;
    else if (donde < 0) // a script: its first place, or the last one before
        donde = lugares.indexOf(modelo->index(0, 0, actual)) - (paso > 0 ? 1 : 0);
    // The size is added because the remainder of a negative number is negative in C++: with five
    // places, (0 - 1 + 5) % 5 is 4, and from the last, (4 + 1 + 5) % 5 is 0.
    donde = (donde + paso + lugares.size()) % lugares.size();
    m_arbol->setCurrentIndex(lugares.at(donde));
    // Called here because setCurrentIndex does not emit activated.
    Va(lugares.at(donde));
}

void ZCPanelBuscar::Siguiente()
{
    // Busca calls this back only if m_buscado equals the text and there is an editor, a case that
    // never reaches Busca from here, so the two cannot call each other without end.
    if (GetDonde() != enEsteScript)
        Avanza(1);
    else if (m_editor && m_buscado == m_texto->text())
        PonHallado(m_editor->onBuscarNext());
    else
        Busca();
}

void ZCPanelBuscar::Anterior()
{
    // With a new text the first hit comes from Busca, as it does for Siguiente; going backwards
    // starts with the next call.
    if (GetDonde() != enEsteScript)
        Avanza(-1);
    else if (m_editor && m_buscado == m_texto->text())
        PonHallado(m_editor->onBuscarPrev());
    else
        Busca();
}

#include "moc_ZCPanelBuscar.cpp"
