/*
 * Paints the cells of the grid and runs their editors. createEditor has the model put the record
 * under edit, builds an editor to suit the field and remembers both editor and cell; from then on
 * each change goes through Escribe into the record, and the model is told. The event filter writes
 * once more before the view is asked whether the cell may be left, and Tab at the end of a new row
 * stores it and starts the next. OnCloseEditor ends what createEditor began, so the remembered
 * pair stands for the open editor.
 */
#include "clientgui/grids/alternative/ZCRejillaProDelegate.h"

#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaDelegate.h"
#include "clientgui/grids/alternative/ZCRejillaProModel.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QAbstractItemView>
#include <QKeyEvent>
#include <QLineEdit>
#include <QPainter>

// Null for an invalid index or one of another model, which is why the callers test the result.
static ZCRejillaProModel* ModeloDe(const QModelIndex& indice)
{
    return qobject_cast<ZCRejillaProModel*>(const_cast<QAbstractItemModel*>(indice.model()));
}

ZCRejillaProDelegate::ZCRejillaProDelegate(QObject* padre)
    : QStyledItemDelegate(padre), m_vista(qobject_cast<ZCPVControlRejilla*>(padre))
{
    // Listening to its own signal, the delegate forgets the editor whether Qt's event filter or
    // EmpiezaOtra closes it.
    connect(this, &QAbstractItemDelegate::closeEditor, this, &ZCRejillaProDelegate::OnCloseEditor);
}

void ZCRejillaProDelegate::paint(QPainter* pintor, const QStyleOptionViewItem& opcion, const QModelIndex& indice) const
{
    const ZCRejillaProModel* modelo = ModeloDe(indice);
    const ContenidoResuelto* contenido = modelo ? modelo->GetContenido(indice.column()) : nullptr;
    const bool enriquecido = contenido && contenido->campo && !contenido->especial &&
                             GetTipoCampo(contenido->campo) == tcObjeto &&
                             GetTipoCampoObjeto(contenido->campo) == coTextoEnriquecido;
    const QVariant adorno = m_pintaImagenes ? indice.data(Qt::DecorationRole) : QVariant();
    const bool dibujo = adorno.type() == QVariant::Image && !adorno.value<QImage>().isNull();
    if (!enriquecido && !dibujo) {
        QStyledItemDelegate::paint(pintor, opcion, indice);
        return;
    }
    QStyleOptionViewItem celda(opcion);
    initStyleOption(&celda, indice);
    const QString texto = celda.text;
    // Without text and decoration the style draws just the background and the selection, and the
    // content is then painted on top.
    celda.text.clear();
    celda.features &= ~QStyleOptionViewItem::HasDecoration;
    const QStyle* estilo = opcion.widget->style();
    estilo->drawControl(QStyle::CE_ItemViewItem, &celda, pintor, opcion.widget);
    if (enriquecido) {
        PintaEnriquecido(pintor, celda, texto);
        return;
    }
    // Never enlarged.
    const QImage imagen = adorno.value<QImage>();
    // A picture of 400x200 in a cell of 100x100 scales to 100x50 and is drawn so. One of 16x16 in
    // a cell of 100x20 would scale to 20x20, but boundedTo keeps it at 16x16.
    const QSize tamano = imagen.size().boundedTo(imagen.size().scaled(opcion.rect.size(), Qt::KeepAspectRatio));
    const QRect sitio = QStyle::alignedRect(celda.direction, celda.decorationAlignment, tamano, opcion.rect);
    pintor->setRenderHint(QPainter::SmoothPixmapTransform);
    pintor->drawImage(sitio, imagen);
}

QWidget* ZCRejillaProDelegate::createEditor(QWidget* padre, const QStyleOptionViewItem&,
                                            const QModelIndex& indice) const
{
    ZCRejillaProModel* modelo = ModeloDe(indice);
    const ZCMapObjeto* columna = modelo ? modelo->GetObjetoColumna(indice.column()) : nullptr;
    if (!columna)
        return nullptr;
    // ModificaFicha can change the rows of the model, after which the plain index could point to
    // another cell or to none.
    const QPersistentModelIndex sigue(indice);
    const ZCMapObjeto* campo = modelo->GetCampoEditado(indice.column());
    QWidget* editor = nullptr;
    if (campo) {
        // Without a record that takes it, nobody may type.
        ZCClientFicha* ficha = modelo->ModificaFicha(indice);
        if (!ficha || !sigue.isValid())
            return nullptr;
        if (GetCampoPunteroContenidoColumna(columna, nullptr)) {
            auto* enlace = new ZBoundFieldEdit(padre);
            enlace->Init(columna, nullptr);
            enlace->setFrame(false);
            editor = enlace;
        } else {
            editor = CreaEditorCampo(campo, campo, nullptr, padre);
        }
        if (editor) {
            AjustaEditorCampo(editor, columna, *ficha);
            QMenu* menu = m_vista ? m_vista->GetMenuDeColumna(columna) : nullptr;
            const EMITipoMenuEdicionCuerpoColumna tipo = GetTipoMenuEdicionCuerpoColumna(columna);
            editor = ConMenuEditorCampo(editor, menu, tipo != mecOculto,
                                        tipo == mecIzquierda ? Qt::AlignLeft : Qt::AlignRight);
            // Connected only after ConMenuEditorCampo, which may return another widget: the one
            // caught here is then the one that the view gets and m_editor holds.
            AlCambiarEditorCampo(editor, editor, [this, editor, sigue] { Escribe(editor, sigue, false); });
        }
    }
    // Reached by columns without a field to write and by fields for which no editor was made.
    if (!editor) {
        // Only to read and copy.
        auto* linea = new QLineEdit(padre);
        linea->setFrame(false);
        linea->setReadOnly(true);
        linea->setText(sigue.data().toString());
        editor = linea;
    }
    editor->setObjectName(columna->GetIdentificador().GetTexto());
    editor->setAutoFillBackground(true);
    modelo->SetIndexEdicion(sigue);
    m_editor = editor;
    m_celda = sigue;
    return editor;
}

void ZCRejillaProDelegate::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    const ZCRejillaProModel* modelo = ModeloDe(indice);
    ZCClientFicha* ficha = modelo ? modelo->GetFichaEdicion(indice) : nullptr;
    if (ficha)
        Puerta([&] { MuestraEnEditorCampo(editor, *ficha, modelo->GetCampoEditado(indice.column())); });
}

void ZCRejillaProDelegate::setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex& indice) const
{
    Escribe(editor, indice, true);
}

// With termina false the user is still typing; it is true when the view commits or the focus
// leaves. The model hears of it only when the record has changed, so leaving a cell untouched
// causes no repainting.
void ZCRejillaProDelegate::Escribe(QWidget* editor, const QModelIndex& indice, bool termina) const
{
    ZCRejillaProModel* modelo = ModeloDe(indice);
    ZCClientFicha* ficha = modelo ? modelo->GetFichaEdicion(indice) : nullptr;
    bool cambiada = false;
    if (ficha)
        Puerta([&] {
            cambiada = EscribeDeEditorCampo(editor, *ficha, modelo->GetCampoEditado(indice.column()), termina);
        });
    if (cambiada)
        modelo->onDataChangedFichaEdicion();
}

void ZCRejillaProDelegate::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                                const QModelIndex&) const
{
    editor->setGeometry(opcion.rect);
}

bool ZCRejillaProDelegate::EsDatoValido(QWidget* editor) const
{
    const auto* enlace = qobject_cast<const ZBoundFieldEdit*>(SinMarcoEditorCampo(editor));
    return (!enlace || enlace->IsValid()) && EsValidoEditorCampo(editor);
}

void ZCRejillaProDelegate::SetModelDataCurrentEditor()
{
    if (m_editor && m_celda.isValid())
        Escribe(m_editor, m_celda, false);
}

void ZCRejillaProDelegate::OnCloseEditor(QWidget* pWidget, QAbstractItemDelegate::EndEditHint)
{
    // A late signal from an earlier editor must not wipe out the state of the one that is open
    // now.
    if (pWidget != m_editor)
        return;
    if (ZCRejillaProModel* modelo = ModeloDe(m_celda))
        modelo->SetIndexEdicion();
    m_editor = nullptr;
    m_celda = QModelIndex();
}

bool ZCRejillaProDelegate::EmpiezaOtra()
{
    ZCRejillaProModel* modelo = ModeloDe(m_celda);
    if (!modelo || modelo->GetEstadoEdicion() != ZCRejillaProModel::Agregando)
        return false;
    const int fila = m_celda.row();
    // With 5 columns and the cell in column 2, columns 3 and 4 are looked at. If either is
    // editable, Tab just moves on as usual.
    for (int i = m_celda.column() + 1; i < modelo->columnCount(); ++i)
        if (modelo->flags(modelo->index(fila, i)) & Qt::ItemIsEditable)
            return false;
    // Not while the editor is at work on the key.
    ZCEsperaServidor::Despues(modelo, [this, modelo] {
        // Storing and adding can run code that destroys the delegate or the editor, so both are
        // checked again after each step. If submit refuses, the editor stays open with what was
        // typed.
        const QPointer<ZCRejillaProDelegate> vive(this);
        const QPointer<QWidget> editor(m_editor);
        SetModelDataCurrentEditor();
        if (!modelo->submit() || !vive)
            return;
        if (editor)
            emit closeEditor(editor, NoHint);
        if (!modelo->AddNuevaFicha() || !vive || !m_vista)
            return;
        auto* tabla = qobject_cast<QAbstractItemView*>(m_vista->GetWidgetMain());
        const QModelIndex celda = modelo->index(modelo->GetFilaEnEdicion(),
                                                qMax(0, modelo->GetFirstEditableCol(modelo->GetFilaEnEdicion(), {})));
        if (tabla && tabla->model() == modelo) {
            tabla->setCurrentIndex(celda);
            // Making the cell current may already have opened its editor, depending on the edit
            // triggers of the view.
            if (!tabla->indexWidget(celda))
                tabla->edit(celda);
        }
    });
    return true;
}

bool ZCRejillaProDelegate::eventFilter(QObject* objeto, QEvent* evento)
{
    auto* editor = qobject_cast<QWidget*>(objeto);
    if (!editor)
        return false;
    const QPointer<QWidget> sigue(editor);
    // Who is asked whether the cell may be left sees what was typed.
    if (evento->type() == QEvent::FocusOut && editor == m_editor && !VuelveAlEditorCampo(editor, evento))
        Escribe(editor, m_celda, true);
    // The view can refuse the event, which then goes no further; if it was the loss of focus, the
    // editor gets the focus back.
    if (sigue && m_vista && editor == m_editor && !m_vista->AvisaEventoDeEditor(editor, evento)) {
        if (sigue && evento->type() == QEvent::FocusOut)
            ZCPVControl::DevuelveFoco(editor);
        return true;
    }
    // The handlers above may have deleted the editor, so the event must not travel on to it.
    if (!sigue)
        return true;
    if (evento->type() == QEvent::KeyPress) {
        auto* tecla = static_cast<QKeyEvent*>(evento);
        const ETeclaEditor destino = TeclaEnEditorCampo(editor, tecla);
        // TeclaHecha ends the matter here. The remaining answer returns false, which leaves the
        // key to the editor itself and keeps Qt's delegate from acting on it.
        if (destino != TeclaParaQt)
            return destino == TeclaHecha;
        if (tecla->key() == Qt::Key_Tab && EmpiezaOtra())
            return true;
    }
    // Qt's filter would commit and close the editor on any loss of focus, so it is passed over
    // when the focus has not really left the editor.
    if (evento->type() == QEvent::FocusOut && !DejaEditorCampo(editor, evento))
        return false;
    return QStyledItemDelegate::eventFilter(objeto, evento);
}

#include "moc_ZCRejillaProDelegate.cpp"
