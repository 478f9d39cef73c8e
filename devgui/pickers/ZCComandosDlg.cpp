/*
 * Offers commands in a tree of groups or, once something is typed, as a ranked list. OnFiltrar
 * drives this: it turns the text into expressions, switches the mode of the model, has
 * FiltroComandos filter and sort anew, and selects the first row that is enabled. FiltroComandos
 * uses one number for each row, from GetPuesto, for both jobs: 1000 hides the row, and smaller
 * numbers come first. The delegate only adds to what is drawn. Some keys typed in the filter are
 * passed on to the tree, so the focus can stay where one types.
 */
#include "devgui/pickers/ZCComandosDlg.h"

#include "basegui/editors/ZCTecleado.h"
#include "basegui/models/TextoSiVacia.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/ZCInstruInfo.h"
#include "devgui/pickers/ZCComandosModel.h"

#include <QApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QPainter>
#include <QRegExp>
#include <QSortFilterProxyModel>
#include <QStyledItemDelegate>

#include <iterator>

/// Small vowels stand for those with accents and for capitals, too.
static QString SinMirarAcentos(QString patron)
{
    // The first letter of each string is the one replaced, by a class of all of them: "pais"
    // becomes a "p", a class for "a", a class for "i" and an "s", and so finds "País". No class
    // holds another plain vowel, so later rounds leave the earlier classes intact. An accented
    // letter that is typed stands only for itself.
    for (const char* vocales : {"aáàäâÁÀÄÂ", "eéèëêÉÈËÊ", "iíìïîÍÌÏÎ", "oóòöôÓÒÖÔ", "uúùüûÚÙÜÛ"}) {
        const QString clase = QString::fromUtf8(vocales);
        patron.replace(clase.at(0), QLatin1Char('[') + clase + QLatin1Char(']'));
    }
    return patron;
}

/// What people type is an expression; if it is none, it is sought as it stands.
static QRegExp ExpresionDeFiltro(const QString& texto)
{
    const QRegExp expresion(SinMirarAcentos(texto), Qt::CaseInsensitive);
    // Escaping comes before the vowels, or the brackets of the classes would be escaped, too.
    // "sum(" is no valid expression, so its parenthesis is sought as a plain character.
    return expresion.isValid() ? expresion : QRegExp(SinMirarAcentos(QRegExp::escape(texto)), Qt::CaseInsensitive);
}

static EMIComandoInstruccion ComandoDeFila(const QModelIndex& fila)
{
    const QVariant comando = fila.data(Qt::EditRole); // groups have none
    return EMIComandoInstruccion(comando.isValid() ? comando.toInt() : -1);
}

namespace {

/// Words under which people look for a command. Return takes the first one that can be chosen here: none may change or
/// delete a whole list.
struct OtrosNombres
{
    EMIComandoInstruccion comando;
    // One text for the translator, split at single spaces when it is searched.
    const char* palabras;
};

// The place in this table is also the rank: "buscar" gives 6 for ciBusqueda, 7 for ciCargarLista
// and 8 for ciLocalizador, so they stand in that order. The table must stay below 100 entries, or
// its ranks would run into the 100 of names and, from 200 on, into the 300 of groups.
constexpr OtrosNombres otrosNombres[] = {
    {ciModificarFichaSeleccionada,
     QT_TRANSLATE_NOOP("ZCComandosDlg", "guardar grabar marcar cambiar actualizar anular cancelar")},
    {ciModificarCampo, QT_TRANSLATE_NOOP("ZCComandosDlg", "guardar grabar marcar cambiar")},
    {ciCrearNuevaFichaMemoria, QT_TRANSLATE_NOOP("ZCComandosDlg", "crear insertar")},
    {ciAltaFicha, QT_TRANSLATE_NOOP("ZCComandosDlg", "guardar grabar insertar")},
    {ciEliminarFichaSeleccionada, QT_TRANSLATE_NOOP("ZCComandosDlg", "borrar suprimir")},
    {ciCrearCopiaFichaMemoria, QT_TRANSLATE_NOOP("ZCComandosDlg", "copiar duplicar")},
    {ciBusqueda, QT_TRANSLATE_NOOP("ZCComandosDlg", "buscar")},
    {ciCargarLista, QT_TRANSLATE_NOOP("ZCComandosDlg", "buscar")},
    {ciLocalizador, QT_TRANSLATE_NOOP("ZCComandosDlg", "buscar elegir")},
    {ciSetRetornoProcesoNo, QT_TRANSLATE_NOOP("ZCComandosDlg", "rechazar rechace impedir prohibir error negar")},
    {ciSetVariableLocal, QT_TRANSLATE_NOOP("ZCComandosDlg", "variable asignar poner calcular sumar =")},
    {ciIf, QT_TRANSLATE_NOOP("ZCComandosDlg", "si condición comparar")},
    {ciElse, QT_TRANSLATE_NOOP("ZCComandosDlg", "sino")},
    {ciElseIf, QT_TRANSLATE_NOOP("ZCComandosDlg", "sino")},
    {ciFor, QT_TRANSLATE_NOOP("ZCComandosDlg", "para bucle repetir mientras contar")},
    {ciRem, QT_TRANSLATE_NOOP("ZCComandosDlg", "comentario nota //")},
    {ciMensaje, QT_TRANSLATE_NOOP("ZCComandosDlg", "mostrar avisar aviso decir error")},
    {ciGetCampo, QT_TRANSLATE_NOOP("ZCComandosDlg", "leer obtener coger tomar")},
    {ciPedirDato, QT_TRANSLATE_NOOP("ZCComandosDlg", "preguntar leer")},
    {ciSetDatoRetornoProceso, QT_TRANSLATE_NOOP("ZCComandosDlg", "devolver resultado")},
    {ciFinalizarProceso, QT_TRANSLATE_NOOP("ZCComandosDlg", "salir terminar")},
};

/// What is typed finds commands by their names. First stands the one that is called just so. Then come those that
/// people know under just this word, the other names, those whose word begins so, those of groups called so, obsolete
/// ones, and those that every typed word finds.
class FiltroComandos : public QSortFilterProxyModel
{
public:
    using QSortFilterProxyModel::QSortFilterProxyModel;

    int m_letras = 0;            ///< that have been typed
    QVector<QRegExp> m_palabras; ///< if several have been typed; without "de" and the like

protected:
    bool filterAcceptsRow(int fila, const QModelIndex& padre) const override
    {
        return m_letras == 0 || GetPuesto(sourceModel()->index(fila, 0, padre)) < ningunPuesto;
    }
    bool lessThan(const QModelIndex& una, const QModelIndex& otra) const override
    {
        // Without text both ranks are 0, and the base class decides, as it does between equal
        // ranks.
        const int puestos[] = {m_letras ? GetPuesto(una) : 0, m_letras ? GetPuesto(otra) : 0};
        return puestos[0] == puestos[1] ? QSortFilterProxyModel::lessThan(una, otra) : puestos[0] < puestos[1];
    }

private:
    static constexpr int ningunPuesto = 1000;

    int GetPuesto(const QModelIndex& fila) const
    {
        // The whole text ranks at 350 or better, so hits word by word start behind it, at 400. The
        // worst word counts: 100 and 300 give 700. One word that is not found gives 1400, cut to
        // 1000, and the row is hidden.
        const int entero = GetPuesto(fila, filterRegExp());
        if (entero < ningunPuesto || m_palabras.isEmpty())
            return entero;
        int puesto = 0;
        for (const QRegExp& palabra : m_palabras)
            puesto = qMax(puesto, GetPuesto(fila, palabra));
        return qMin(400 + puesto, ningunPuesto);
    }

    /// Those known under the word stand in the order of the table.
    int GetPuesto(const QModelIndex& fila, const QRegExp& buscado) const
    {
        if (buscado.exactMatch(fila.data().toString()))
            return -1;
        const EMIComandoInstruccion comando = ComandoDeFila(fila);
        const EINGruposInstrucciones grupo = GetGrupoInstrucciones(comando);
        int empieza = ningunPuesto;
        // Whole words count from two letters on, so that "si" finds ciIf, and beginnings from
        // three. m_letras is the length of the whole text, not of the one word in buscado.
        for (int i = 0; i < int(std::size(otrosNombres)) && m_letras > 1; ++i)
            if (otrosNombres[i].comando == comando)
                for (const QString& palabra : ZCComandosDlg::tr(otrosNombres[i].palabras).split(QLatin1Char(' '))) {
                    if (buscado.exactMatch(palabra))
                        return i;
                    // Only noted, since a later word may still match exactly, and a name that
                    // contains the text is ranked by that alone, 100, or 350 if obsolete.
                    if (m_letras > 2 && buscado.indexIn(palabra) == 0)
                        empieza = 200 + i;
                }
        const bool obsoleto = grupo == giAPI || grupo == giScripts;
        if (fila.data().toString().contains(buscado))
            return obsoleto ? 350 : 100;
        // One or two letters are in every group.
        const bool delGrupo = m_letras > 2 && comando >= 0 && GetDescripcionGrupoInstrucciones(grupo).contains(buscado);
        return qMin(empieza, delGrupo ? 300 : ningunPuesto);
    }
};

/// Behind the name of a command stands what it is given, since some names are as short as "Set", or why it is grey.
class DelegadoComandos : public QStyledItemDelegate
{
public:
    using QStyledItemDelegate::QStyledItemDelegate;

    void paint(QPainter* pintor, const QStyleOptionViewItem& opcion, const QModelIndex& fila) const override
    {
        QStyledItemDelegate::paint(pintor, opcion, fila);
        const EMIComandoInstruccion comando = ComandoDeFila(fila);
        // A reason stands alone: the first entry is then not empty, and the loop adds no
        // parameters.
        QStringList parametros{fila.data(Qt::AccessibleDescriptionRole).toString()}; // why it cannot be chosen
        for (int n = 1; parametros.first().isEmpty() && n <= GetNumeroParametrosComandoInstruccion(comando); ++n)
            parametros.append(GetDescripcionParamInstruccion(comando, n));
        parametros.removeAll(QString());
        if (parametros.isEmpty())
            return;
        QStyleOptionViewItem pintada(opcion);
        // The option comes without the text of the row; this fills it in on the copy, so that the
        // place behind the name can be measured.
        initStyleOption(&pintada, fila);
        const QStyle* estilo = pintada.widget ? pintada.widget->style() : QApplication::style();
        QRect resto = estilo->subElementRect(QStyle::SE_ItemViewItemText, &pintada, pintada.widget);
        resto.setLeft(resto.left() + pintada.fontMetrics.horizontalAdvance(pintada.text + QLatin1String("    ")));
        resto.setRight(opcion.rect.right());
        QColor color =
            opcion.palette.color(opcion.state & QStyle::State_Selected ? QPalette::HighlightedText : QPalette::Text);
        color.setAlphaF(opcion.state & QStyle::State_Enabled ? 0.6 : 0.3);
        // The view draws its rows with the same painter, so the pen has to be put back.
        pintor->save();
        pintor->setPen(color);
        pintor->drawText(
            resto, Qt::AlignLeft | Qt::AlignVCenter | Qt::TextSingleLine,
            pintada.fontMetrics.elidedText(parametros.join(QLatin1String(", ")), Qt::ElideRight, resto.width()));
        pintor->restore();
    }
};

} // namespace

ZCComandosDlg::ZCComandosDlg(ZCMapObjeto* instruccion, QWidget* parent)
    : SelectorArbol(tr("Selección de comando de instrucción"), QStringLiteral("ComandosDlg"), parent),
      m_modelo(new ZCComandosModel(instruccion, this)), m_proxy(new FiltroComandos(this)), m_filtro(new QLineEdit(this))
{
    m_proxy->setFilterCaseSensitivity(Qt::CaseInsensitive);
    m_proxy->setSortLocaleAware(true);
    m_proxy->setSourceModel(m_modelo);
    // Without a column to sort by, the proxy would keep the order of the source and not ask
    // lessThan.
    m_proxy->sort(0);
    PonModelo(m_proxy);
    // PonModelo has opened the first level, but here the groups start closed.
    m_arbol->collapseAll();
    // A view does not own its delegate; as a child of the tree it is deleted with it.
    m_arbol->setItemDelegate(new DelegadoComandos(m_arbol));
    new TextoSiVacia(tr("Ningún comando se llama así. Borre el filtro para verlos todos por grupos."), m_arbol);

    auto* rotulo = new QLabel(tr("Filtro:"), this);
    rotulo->setBuddy(m_filtro);
    m_pLayoutBotones->insertWidget(0, m_filtro, 1);
    m_pLayoutBotones->insertWidget(0, rotulo);
    connect(m_filtro, &QLineEdit::textChanged, this, &ZCComandosDlg::OnFiltrar);
    m_filtro->installEventFilter(this);
    setFocusProxy(m_filtro); // from there the tree has its keys, too
    m_filtro->setFocus(Qt::OtherFocusReason);

    resize(sizeHint().width() * 5 / 4, sizeHint().height() * 6 / 4);
    LoadSettings();
}

bool ZCComandosDlg::SePuedeElegir(const QModelIndex& indice) const
{
    // A group has no command under EditRole, and a grey command is not enabled; neither can be
    // taken.
    return m_modelo->data(indice, Qt::EditRole).isValid() && m_modelo->flags(indice) & Qt::ItemIsEnabled;
}

void ZCComandosDlg::SetCurrentCmd(int comando) { Elige(m_modelo->GetIndiceComando(comando)); }

int ZCComandosDlg::GetCmdSelected() const
{
    const QVariant comando = m_modelo->data(GetElegido(), Qt::EditRole);
    return comando.isValid() ? comando.toInt() : -1;
}

void ZCComandosDlg::OnFiltrar()
{
    const QString texto = m_filtro->text();
    auto* filtro = static_cast<FiltroComandos*>(m_proxy);
    // Both members are set before the expression, because setFilterRegExp filters at once and
    // GetPuesto reads them.
    filtro->m_letras = texto.size();
    filtro->m_palabras.clear();
    const QStringList palabras = texto.split(QLatin1Char(' '), Qt::SkipEmptyParts);
    // "alta de ficha" is also sought as "alta" and "ficha". A single word needs no entry, as the
    // whole text covers it.
    for (const QString& palabra : palabras)
        if (palabras.size() > 1 && palabra.size() > 2)
            filtro->m_palabras.append(ExpresionDeFiltro(palabra));
    if (texto.isEmpty()) {
        // Read before filter and mode change, since the selection need not outlast them, and then
        // sought again in the tree.
        const int comando = GetCmdSelected();
        m_proxy->setFilterRegExp(QRegExp());
        if (m_modelo->GetModo() != ZCComandosModel::ModoArbol)
            m_modelo->SetModo(ZCComandosModel::ModoArbol);
        SetCurrentCmd(comando);
        return;
    }
    if (m_modelo->GetModo() != ZCComandosModel::ModoLista)
        m_modelo->SetModo(ZCComandosModel::ModoLista);
    m_proxy->setFilterRegExp(ExpresionDeFiltro(texto));
    m_proxy->invalidate(); // the order depends on the filter, too
    // Rows stand by rank, so the first enabled one is the best match that can be taken, and the
    // one that Return takes. Grey rows before it stay in sight but are passed over.
    for (int fila = 0; fila < m_proxy->rowCount(); ++fila) {
        const QModelIndex indice = m_proxy->index(fila, 0);
        if (indice.flags() & Qt::ItemIsEnabled) {
            Elige(indice);
            return;
        }
    }
}

bool ZCComandosDlg::eventFilter(QObject* objeto, QEvent* event)
{
    if (objeto == m_filtro && event->type() == QEvent::KeyPress) {
        const int tecla = static_cast<QKeyEvent*>(event)->key();
        // With text in the filter these two keys move its cursor; while it is empty they can serve
        // to open and close groups.
        const bool abre = (tecla == Qt::Key_Left || tecla == Qt::Key_Right) && m_filtro->text().isEmpty();
        if (RecorreFilas(tecla) || abre) {
            // A new event, so that a held Shift or Ctrl does not change what the tree does. It
            // passes through this method again with m_arbol as objeto, and so is not sent a second
            // time.
            QKeyEvent sinModificadores(QEvent::KeyPress, tecla, Qt::NoModifier);
            QCoreApplication::sendEvent(m_arbol, &sinModificadores);
        }
    }
    // Return typed in the filter is handled there just as in the tree.
    return SelectorArbol::eventFilter(objeto, event);
}

#include "moc_ZCComandosDlg.cpp"
