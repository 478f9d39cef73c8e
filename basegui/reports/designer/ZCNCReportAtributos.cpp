/*
 * Shows the attributes of the selected elements as a form and writes the user's changes back to
 * the document. Each change of document or selection leads to Muestra, which rebuilds the rows
 * only if their shape has changed and then fills them with the values of the leading element. The
 * rows remember what they last showed; Confirma compares them with what the editors hold now and
 * sends the differences in one call. Formula editors, the data source control and the picture
 * button all end in that same document call.
 */
#include "basegui/reports/designer/ZCNCReportAtributos.h"

#include "basegui/drawing/ZCTonos.h"
#include "basegui/reports/AtributosNCReport.h"
#include "basegui/reports/designer/EditorAtributoNCReport.h"
#include "basegui/reports/designer/HuecoNCReport.h"
#include "basegui/reports/designer/TextosNCReport.h"
#include "basegui/reports/designer/ZCNCReportDatasourceControl.h"
#include "basegui/reports/designer/ZCNCReportDesigner.h"
#include "basegui/reports/designer/ZCNCReportFieldEditControl.h"

#include <QBuffer>
#include <QEvent>
#include <QFileDialog>
#include <QFormLayout>
#include <QImageReader>
#include <QLabel>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QTextCursor>

#include <algorithm>

ZCNCReportAtributos::ZCNCReportAtributos(ZCNCReportDocumento* documento, QWidget* padre)
    : QScrollArea(padre), m_documento(documento)
{
    setWidgetResizable(true);
    setFrameShape(QFrame::NoFrame);
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    connect(documento, &ZCNCReportDocumento::cambiado, this, &ZCNCReportAtributos::Muestra);
    connect(documento, &ZCNCReportDocumento::seleccionCambiada, this, &ZCNCReportAtributos::Muestra);
    // Reads m_error when the signal arrives, since each rebuild makes a new label. The message
    // stays until the next Muestra hides it.
    connect(documento, &ZCNCReportDocumento::rechazado, this, [this](const QString& motivo) {
        m_error->setText(tr("No se ha cambiado: %1").arg(motivo));
        m_error->show();
        ensureWidgetVisible(m_error);
    });
    Muestra();
}

// Gives one value per name, in the same order, even without a leading element, when all are empty.
// Callers pair names and values by position. The text of an element is the joined text of its
// direct text children.
QStringList ZCNCReportAtributos::GetValores(const QStringList& atributos) const
{
    QStringList valores;
    const NodoNCReport* nodo = m_documento->GetNodo(m_documento->GetLider());
    for (const QString& nombre : atributos) {
        QString valor = nodo && !nombre.isEmpty() ? nodo->GetAtributo(nombre) : QString();
        if (nodo && nombre.isEmpty())
            for (const NodoNCReport& hijo : nodo->hijos)
                if (hijo.tipo == NodoNCReport::Texto)
                    valor += hijo.texto;
        valores.append(valor);
    }
    return valores;
}

// Only "group" asks for groups; any other name gets the data sources.
QStringList ZCNCReportAtributos::GetIds(const QString& elemento) const
{
    QStringList ids;
    if (elemento == QLatin1String("group"))
        for (const NCReportDef::Grupo& grupo : m_documento->GetDef().grupos)
            ids.append(grupo.id);
    else
        for (const NCReportDef::Datos& datos : m_documento->GetDef().datos)
            ids.append(datos.id);
    return ids;
}

void ZCNCReportAtributos::Muestra()
{
    // Duplicates are kept here, so one text and two texts have different shapes. With one text of
    // data "d1", sources d1 and d2 and group g1, the shape is text, d1, blank, d1, d2, blank, g1,
    // one to a line. Going to another text of the same data leaves it equal, and the editors
    // survive.
    QStringList elementos;
    for (const Camino& camino : m_documento->GetSeleccion())
        if (const NodoNCReport* nodo = m_documento->GetNodo(camino))
            elementos.append(nodo->texto);
    // Lists of identifiers are part of the rows, and formulas are those of a data source.
    const QString forma = (elementos + QStringList{m_documento->GetDatosDe(m_documento->GetLider()), QString()} +
                           GetIds(QStringLiteral("data")) + QStringList{QString()} + GetIds(QStringLiteral("group")))
                              .join(QLatin1Char('\n'));
    if (forma != m_forma || !m_contenido) {
        m_forma = forma;
        Rehaz();
    }
    m_error->hide();
    for (Fila& fila : m_filas) {
        fila.pon(GetValores(fila.atributos));
        // Read back from the editor and not copied from the document: if an editor writes a value
        // in its own way, that must not count as a change by the user.
        fila.mostrado = fila.lee();
    }
}

void ZCNCReportAtributos::Rehaz()
{
    // Cleared before the old widgets go: the rows point to their editors, and hiding one that has
    // the focus can call Confirma, which must then find nothing to write.
    m_filas.clear();
    if (QWidget* anterior = takeWidget()) {
        anterior->hide();
        anterior->deleteLater(); // one of its editors may be telling its change
    }
    m_contenido = new QWidget;
    m_layout = new QFormLayout(m_contenido);
    m_layout->setFieldGrowthPolicy(QFormLayout::AllNonFixedFieldsGrow);
    m_layout->setRowWrapPolicy(QFormLayout::DontWrapRows);
    m_error = new QLabel;
    m_error->setWordWrap(true);
    QPalette paleta = m_error->palette();
    paleta.setColor(QPalette::WindowText, ZCTonos::Error(palette()));
    m_error->setPalette(paleta);
    m_error->hide();
    m_layout->addRow(m_error);

    QStringList elementos;
    for (const Camino& camino : m_documento->GetSeleccion())
        if (const NodoNCReport* nodo = m_documento->GetNodo(camino))
            elementos.append(nodo->texto);
    elementos.removeDuplicates();
    if (!elementos.isEmpty()) {
        auto* titulo = new QLabel(m_documento->GetSeleccion().size() == 1
                                      ? TextoNCReport(elementos.first())
                                      : tr("%n seleccionados", nullptr, m_documento->GetSeleccion().size()));
        QFont letra = titulo->font();
        letra.setBold(true);
        titulo->setFont(letra);
        m_layout->addRow(titulo);
        const bool solo = m_documento->GetSeleccion().size() == 1;
        // Any of the selected kinds would do as a starting point, because only attributes common
        // to all of them pass the test below.
        const QString elemento = elementos.last();
        if (solo && (elemento == QLatin1String("text") || elemento == QLatin1String("barcode")))
            CreaFilaTexto();
        QWidget* control = solo && elemento == QLatin1String("data") ? CreaControlDatos() : nullptr;
        for (const AtributoNCReport* atributo : GetAtributosNCReport(elemento)) {
            const QString nombre = QLatin1String(atributo->nombre);
            // Compares addresses: an attribute of the same name but with another table entry is
            // not common.
            const bool comun = std::all_of(elementos.cbegin(), elementos.cend(), [&](const QString& otro) {
                return BuscaAtributoNCReport(otro, nombre) == atributo;
            });
            // The control edits model and parent itself; without one they get ordinary rows.
            const bool deControl =
                control && (atributo->tipo == AtributoNCReport::Modelo || atributo->tipo == AtributoNCReport::Datos);
            // A number whose minimum equals its maximum leaves nothing to choose.
            const bool fijo = atributo->tipo == AtributoNCReport::Numero && atributo->minimo == atributo->maximo;
            if (comun && !deControl && !fijo)
                CreaFila(*atributo);
        }
        if (control)
            m_layout->addRow(control);
        if (solo && elemento == QLatin1String("picture"))
            CreaFilaDibujo();
    }
    setWidget(m_contenido);
    // A widget put into a scroll area that is already visible stays hidden until shown.
    m_contenido->show();
}

void ZCNCReportAtributos::CreaFila(const AtributoNCReport& atributo)
{
    EditorAtributoNCReport editor = EditorAtributoNCReport::Crea(atributo, atributo.tipo == AtributoNCReport::Grupo
                                                                               ? GetIds(QStringLiteral("group"))
                                                                               : GetIds(QStringLiteral("data")));
    editor.avisa(this, [this] { Confirma(); });
    QWidget* widget = editor.widget;
    // The whole line is one formula, so ConAyuda never asks for a cursor and gets none.
    if (auto* linea = qobject_cast<QLineEdit*>(widget); linea && atributo.tipo == AtributoNCReport::Formula)
        widget = ConAyuda(
            linea, true, [linea] { return linea->text(); }, [linea](const QString& texto) { linea->setText(texto); },
            nullptr);
    const QString nombre = QLatin1String(atributo.nombre);
    // The name goes on the editor itself, not on the wrapper that may surround it.
    editor.widget->setObjectName(nombre);
    m_layout->addRow(TextoNCReport(nombre), widget);
    const auto lee = editor.lee;
    const auto pon = editor.pon;
    m_filas.append({{nombre},
                    [lee] { return QStringList{lee()}; },
                    [pon](const QStringList& valores) { pon(valores.value(0)); },
                    {}});
}

void ZCNCReportAtributos::CreaFilaTexto()
{
    auto* texto = new QPlainTextEdit;
    texto->setObjectName(QStringLiteral("contenido"));
    texto->setTabChangesFocus(true);
    constexpr int lineas = 4;
    // With a line spacing of 15 and a margin of 4 this is 15 * 4 + 2 * 4 = 68 pixels.
    texto->setFixedHeight(texto->fontMetrics().lineSpacing() * lineas + 2 * int(texto->document()->documentMargin()));
    // QPlainTextEdit has no signal for finished editing; losing the focus takes its place.
    texto->installEventFilter(this);
    QWidget* widget = ConAyuda(
        texto, false, [texto] { return texto->toPlainText(); },
        [texto](const QString& nuevo) {
            // setPlainText sends the cursor to the start, so it is put back, at most at the end:
            // 20 becomes 12 in a text of 12 characters.
            const int cursor = texto->textCursor().position();
            texto->setPlainText(nuevo);
            QTextCursor c = texto->textCursor();
            c.setPosition(qMin(cursor, nuevo.size()));
            texto->setTextCursor(c);
        },
        [texto] { return texto->textCursor().position(); });
    m_layout->addRow(tr("Texto"), widget);
    m_filas.append({{QString()},
                    [texto] { return QStringList{texto->toPlainText()}; },
                    [texto](const QStringList& valores) {
                        // Setting an equal text would still lose the cursor and the undo history
                        // at each Muestra.
                        if (texto->toPlainText() != valores.value(0))
                            texto->setPlainText(valores.value(0));
                    },
                    {}});
}

// Returns the bare editor when there is no designer or it offers no helper. Otherwise the two are
// kept in step: the helper follows the editor, and what is typed in the helper goes into the
// editor and is confirmed later.
QWidget* ZCNCReportAtributos::ConAyuda(QWidget* editor, bool todoFormula, const std::function<QString()>& lee,
                                       const std::function<void(const QString&)>& pon,
                                       const std::function<int()>& cursor)
{
    ZCNCReportDesigner* disenador = GetNCReportDesigner();
    ZCNCReportFieldEditControl* ayuda = disenador ? disenador->CreateFieldEditControl(todoFormula) : nullptr;
    if (!ayuda)
        return editor;
    auto* juntos = new QWidget;
    auto* layout = new QHBoxLayout(juntos);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(editor, 1);
    layout->addWidget(ayuda, 0, Qt::AlignTop);
    // A group and a total say themselves of which data their formulas are.
    const QString datos = m_documento->GetDatosDe(m_documento->GetLider());
    const NCReportDef::Datos* suyos = m_documento->GetDef().BuscaDatos(datos);
    ayuda->SetDatos(datos, suyos ? suyos->modelo : QString());
    const auto muestra = [=] {
        // In "Total {{ a+b }}" with the cursor at 9 the helper shows "a+b". Typing "c" there gives
        // "Total {{c}}", and emptying it removes the braces too.
        ayuda->SetEditorText(todoFormula ? lee() : HuecoNCReport::En(lee(), cursor()).formula);
    };
    muestra();
    // It has reported while it was being built.
    connect(ayuda, &ZCNCReportFieldEditControl::textEdited, this, [=](const QString& formula) {
        pon(todoFormula ? formula : HuecoNCReport::Cambia(lee(), cursor(), formula));
        ConfirmaLuego();
    });
    if (auto* linea = qobject_cast<QLineEdit*>(editor))
        connect(linea, &QLineEdit::textChanged, ayuda, muestra);
    if (auto* texto = qobject_cast<QPlainTextEdit*>(editor)) {
        // Moving to another pair of braces changes the formula without changing the text.
        connect(texto, &QPlainTextEdit::cursorPositionChanged, ayuda, muestra);
        connect(texto, &QPlainTextEdit::textChanged, ayuda, muestra);
    }
    return juntos;
}

QWidget* ZCNCReportAtributos::CreaControlDatos()
{
    ZCNCReportDesigner* disenador = GetNCReportDesigner();
    ZCNCReportDatasourceControl* control = disenador ? disenador->CreateDatasourceControl() : nullptr;
    if (!control)
        return nullptr;
    control->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Maximum);
    const QStringList atributos{QStringLiteral("model"), QStringLiteral("parent")};
    // Shared by the row and the signal handler, which outlive this method; it holds what was last
    // shown or chosen, and the row reads it instead of asking the control.
    auto elegido = std::make_shared<QStringList>(GetValores(atributos));
    const auto pon = [=](const QStringList& valores) {
        *elegido = valores;
        const NCReportDef::Datos* padre =
            valores.value(1).isEmpty() ? nullptr : m_documento->GetDef().BuscaDatos(valores.value(1));
        // Filling the control must not look like a choice by the user, which would queue a
        // Confirma.
        const QSignalBlocker callado(control);
        control->SetContenido(valores.value(0), padre ? padre->modelo : QString(), valores.value(1));
    };
    pon(*elegido);
    connect(control, &ZCNCReportDatasourceControl::contenidoChanged, this,
            [=](const QString& idModelo, const QString& idPadre) {
                *elegido = QStringList{idModelo, idPadre};
                ConfirmaLuego();
            });
    // One row for two attributes: if either changes, both are written together.
    m_filas.append({atributos, [elegido] { return *elegido; }, pon, {}});
    return control;
}

// Has no row in m_filas: a chosen file is written at once, outside Confirma.
void ZCNCReportAtributos::CreaFilaDibujo()
{
    auto* boton = new QPushButton(tr("Elegir un fichero..."));
    boton->setAutoDefault(false); // Enter belongs to the editors
    m_layout->addRow(QString(), boton);
    connect(boton, &QPushButton::clicked, this, [this] {
        QStringList filtros;
        for (const QByteArray& formato : QImageReader::supportedImageFormats())
            filtros.append(QStringLiteral("*.") + QString::fromLatin1(formato));
        const QString ruta = QFileDialog::getOpenFileName(this, tr("Dibujo"), QString(),
                                                          tr("Dibujos (%1)").arg(filtros.join(QLatin1Char(' '))));
        if (ruta.isEmpty())
            return;
        QFile fichero(ruta);
        const QByteArray bytes = fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
        // A file that cannot be opened gives no bytes, hence a null image and the same message.
        // Decoding is only a test; the bytes stored are those of the file.
        if (QImage::fromData(bytes).isNull()) {
            m_error->setText(tr("%1 no se puede leer como dibujo").arg(ruta));
            m_error->show();
            return;
        }
        // Clears the formula and sets the contents in one call, so that the picture does not keep
        // both sources.
        m_documento->CambiaAtributos({m_documento->GetLider()}, {QStringLiteral("of"), QString()},
                                     {QString(), QString::fromLatin1(bytes.toBase64())});
    });
}

void ZCNCReportAtributos::ConfirmaLuego()
{
    // Runs from the event loop. When several calls pile up, the first writes and the others find
    // nothing changed.
    QMetaObject::invokeMethod(this, &ZCNCReportAtributos::Confirma, Qt::QueuedConnection);
}

// Builds two parallel lists from the changed rows: new values for x and w give {x, w} and {10,
// 50}. They go to every selected element, while untouched rows are left out, so elements keep the
// values in which they differ.
void ZCNCReportAtributos::Confirma()
{
    // Writing can bring Muestra, a rebuild and a lost focus, which would lead back here.
    if (m_confirmando)
        return;
    m_confirmando = true;
    QStringList atributos;
    QStringList valores;
    for (Fila& fila : m_filas) {
        const QStringList valor = fila.lee();
        if (valor == fila.mostrado)
            continue;
        fila.mostrado = valor; // what is refused stays to be mended, and is not tried again
        atributos += fila.atributos;
        valores += valor;
    }
    // Called after the loop because it may make Rehaz replace m_filas.
    if (!atributos.isEmpty())
        m_documento->CambiaAtributos(m_documento->GetSeleccion(), atributos, valores);
    m_confirmando = false;
}

bool ZCNCReportAtributos::eventFilter(QObject* quien, QEvent* event)
{
    if (event->type() == QEvent::FocusOut && qobject_cast<QPlainTextEdit*>(quien))
        Confirma();
    // The event goes on to the editor, and QScrollArea needs its own filter to follow the size of
    // its contents.
    return QScrollArea::eventFilter(quien, event);
}

#include "moc_ZCNCReportAtributos.cpp"
