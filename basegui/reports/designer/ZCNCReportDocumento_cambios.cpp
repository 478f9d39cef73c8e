/*
 * Makes the editing steps as functions on a copy of the definition's tree, which Cambia then
 * tries, records and puts in force. The static helpers find a node by its path, insert or remove
 * it together with its line break, and carry a new name to whatever refers to it. Blanks between
 * elements are nodes and count in a path, so that inserting and removing shift the positions
 * behind; removals therefore go from back to front. Copia and Pega carry elements through the
 * clipboard as XML under one root.
 */
#include "basegui/reports/AtributosNCReport.h"
#include "basegui/reports/designer/TextosNCReport.h"
#include "basegui/reports/designer/ZCNCReportDocumento.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QMimeData>

#include <algorithm>

using CaminoNCReport = ZCNCReportDocumento::Camino;

static const char mimeNCReport[] = "application/x-zintra-ncreport";

// The counterpart of GetNodo for making changes: it answers nodes of any kind, and null when a
// position does not exist. The pointer holds until children are added to or removed from a list on
// the way to it.
static NodoNCReport* BajaNCReport(NodoNCReport& documento, const CaminoNCReport& camino)
{
    NodoNCReport* nodo = &documento;
    for (const int i : camino) {
        if (i < 0 || i >= nodo->hijos.size())
            return nullptr;
        nodo = &nodo->hijos[i];
    }
    return nodo;
}

static bool EsBlancoNCReport(const NodoNCReport& nodo)
{
    return nodo.tipo == NodoNCReport::Texto && nodo.texto.trimmed().isEmpty();
}

/// In a line of its own, as its brothers are. Answers its position.
static int InsertaNCReport(NodoNCReport& padre, const NodoNCReport& hijo, int hondura)
{
    int ultimo = -1;
    int suyo = -1;
    for (int i = 0; i < padre.hijos.size(); ++i) {
        if (padre.hijos.at(i).tipo == NodoNCReport::Elemento) {
            ultimo = i;
            if (padre.hijos.at(i).texto == hijo.texto)
                suyo = i;
        }
    }
    // Two blanks for each level: a child of the report, at depth 1, gets 2, and an item in one of
    // its bands, at depth 2, gets 4.
    const auto sangria = [](int n) {
        return NodoNCReport{NodoNCReport::Texto, QLatin1Char('\n') + QString(2 * n, QLatin1Char(' ')), {}, {}};
    };
    if (ultimo < 0) {
        // An empty parent first gets the blank before its closing tag, one level less deep. The
        // new blank and the child go in front of it, which puts the child at 1.
        if (padre.hijos.isEmpty())
            padre.hijos.append(sangria(hondura - 1));
        padre.hijos.insert(0, hijo);
        padre.hijos.insert(0, sangria(hondura));
        return 1;
    }
    // Items are painted in their order, so that a new one stands behind all.
    const bool esItem = GetHijosNCReport(QStringLiteral("detail")).contains(hijo.texto);
    // Other elements go behind the last of their name: a new detail comes after two existing ones
    // and before the page footer. Without one of their name they go behind the last element.
    const int detras = esItem || suyo < 0 ? ultimo : suyo;
    // The blank of the neighbour is taken over where there is one, which keeps the indentation of
    // the file.
    const bool conLinea = detras > 0 && EsBlancoNCReport(padre.hijos.at(detras - 1));
    const NodoNCReport blanco = conLinea ? padre.hijos.at(detras - 1) : sangria(hondura);
    // Both go in at the same position, the child first, so that the blank pushes it on to detras +
    // 2. Whatever stood up to detras keeps its place.
    padre.hijos.insert(detras + 1, hijo);
    padre.hijos.insert(detras + 1, blanco);
    return detras + 2;
}

/// With the blank before it.
static void QuitaNCReport(NodoNCReport& documento, const CaminoNCReport& camino)
{
    // The path needs at least one position; one that leads beyond the children changes nothing.
    NodoNCReport* padre = BajaNCReport(documento, camino.mid(0, camino.size() - 1));
    const int i = camino.last();
    if (!padre || i >= padre->hijos.size())
        return;
    padre->hijos.remove(i);
    if (i > 0 && EsBlancoNCReport(padre->hijos.at(i - 1)))
        padre->hijos.remove(i - 1);
}

/// Whatever names the old one names the new one.
static void RenombraNCReport(NodoNCReport& nodo, AtributoNCReport::ETipo tipo, const QString& antes,
                             const QString& despues)
{
    for (auto& atributo : nodo.atributos) {
        // The table of attributes tells which of them hold a name of this kind, so that equal text
        // elsewhere stays as it is.
        const AtributoNCReport* fila = BuscaAtributoNCReport(nodo.texto, atributo.first);
        if (fila && fila->tipo == tipo && atributo.second == antes)
            atributo.second = despues;
    }
    for (NodoNCReport& hijo : nodo.hijos)
        RenombraNCReport(hijo, tipo, antes, despues);
}

/// A total is named by formulas.
static void RenombraTotalNCReport(NodoNCReport& nodo, const QString& antes, const QString& despues)
{
    for (auto& atributo : nodo.atributos) {
        const AtributoNCReport* fila = BuscaAtributoNCReport(nodo.texto, atributo.first);
        // Compared as a whole, so that renaming TOTAL1 leaves @TOTAL10 alone. In texts the closing
        // braces do the same.
        if (fila && fila->tipo == AtributoNCReport::Formula && atributo.second == QLatin1Char('@') + antes)
            atributo.second = QLatin1Char('@') + despues;
    }
    if (nodo.tipo == NodoNCReport::Texto)
        nodo.texto.replace(QStringLiteral("{{@%1}}").arg(antes), QStringLiteral("{{@%1}}").arg(despues));
    for (NodoNCReport& hijo : nodo.hijos)
        RenombraTotalNCReport(hijo, antes, despues);
}

// A single text takes the place of all children; an empty one leaves the element without any.
static void SetTextoNCReport(NodoNCReport& nodo, const QString& texto)
{
    if (nodo.hijos.size() == 1 && nodo.hijos.first().texto == texto)
        return;
    nodo.hijos.clear();
    if (!texto.isEmpty())
        nodo.hijos.append({NodoNCReport::Texto, texto, {}, {}});
}

/// Parents stand before their children.
static void OrdenaDatosNCReport(NodoNCReport& informe)
{
    // The positions of the data sources are kept apart from their contents, so that they change
    // places among themselves and the other children stay put.
    QVector<int> lugares;
    QVector<NodoNCReport> datos;
    for (int i = 0; i < informe.hijos.size(); ++i)
        if (informe.hijos.at(i).tipo == NodoNCReport::Elemento && informe.hijos.at(i).texto == QLatin1String("data")) {
            lugares.append(i);
            datos.append(informe.hijos.at(i));
        }
    QVector<NodoNCReport> ordenados;
    const auto esta = [&](const QString& id) {
        return id.isEmpty() || std::any_of(ordenados.cbegin(), ordenados.cend(), [&](const NodoNCReport& uno) {
                   return uno.GetAtributo(QStringLiteral("id")) == id;
               });
    };
    while (!datos.isEmpty()) {
        // Takes the first source whose parent is already placed, which otherwise keeps the order.
        // With datos2 under datos3, datos1 without a parent and datos3 under datos1, the result is
        // datos1, datos3, datos2.
        const auto listo = std::find_if(datos.begin(), datos.end(), [&](const NodoNCReport& uno) {
            return esta(uno.GetAtributo(QStringLiteral("parent")));
        });
        if (listo == datos.end())
            return; // a ring, which the engine refuses
        ordenados.append(*listo);
        datos.erase(listo);
    }
    for (int i = 0; i < lugares.size(); ++i)
        informe.hijos[lugares.at(i)] = ordenados.at(i);
}

bool ZCNCReportDocumento::CambiaAtributos(const QVector<Camino>& caminos, const QStringList& atributos,
                                          const QStringList& valores)
{
    const QString titulo = atributos.value(0).isEmpty() ? tr("Texto") : TextoNCReport(atributos.first());
    return Cambia(titulo, [&](NodoNCReport& documento, QVector<Camino>& seleccion) {
        for (const Camino& camino : caminos) {
            NodoNCReport* nodo = BajaNCReport(documento, camino);
            for (int i = 0; nodo && i < atributos.size(); ++i) {
                const QString& nombre = atributos.at(i);
                if (nombre.isEmpty()) {
                    SetTextoNCReport(*nodo, valores.value(i));
                    continue;
                }
                const QString antes = nodo->GetAtributo(nombre);
                const QString despues = valores.value(i);
                if (antes == despues)
                    continue;
                nodo->SetAtributo(nombre, despues);
                // An empty new name has nothing to pass on, and an empty old one would match
                // attributes that are merely empty.
                if (antes.isEmpty() || despues.isEmpty())
                    continue;
                // The id of a data source is followed by the attributes that name sources, any
                // other id by those that name groups.
                if (nombre == QLatin1String("id"))
                    RenombraNCReport(documento,
                                     nodo->texto == QLatin1String("data") ? AtributoNCReport::Datos
                                                                          : AtributoNCReport::Grupo,
                                     antes, despues);
                else if (nodo->texto == QLatin1String("total") && nombre == QLatin1String("name"))
                    RenombraTotalNCReport(documento, antes, despues);
            }
        }
        if (!atributos.contains(QStringLiteral("parent")))
            return;
        // Sorting can move the sources, and the selected path would then lead to another one. The
        // id is read before the sorting and looked up after it.
        const NodoNCReport* lider = BajaNCReport(documento, GetLider());
        const QString id = lider ? lider->GetAtributo(QStringLiteral("id")) : QString();
        NodoNCReport* informe = documento.GetInforme();
        OrdenaDatosNCReport(*informe);
        for (int i = 0; i < informe->hijos.size(); ++i)
            if (informe->hijos.at(i).texto == QLatin1String("data") &&
                informe->hijos.at(i).GetAtributo(QStringLiteral("id")) == id)
                seleccion = {GetInforme() + Camino{i}};
    });
}

bool ZCNCReportDocumento::Anade(const Camino& padre, const NodoNCReport& nodo)
{
    return Cambia(tr("Añadir %1").arg(TextoNCReport(nodo.texto)),
                  [&](NodoNCReport& documento, QVector<Camino>& seleccion) {
                      // The length of the parent's path is the depth of the child: {0}, the
                      // report, gives 1.
                      if (NodoNCReport* en = BajaNCReport(documento, padre))
                          seleccion = {padre + Camino{InsertaNCReport(*en, nodo, padre.size())}};
                  });
}

bool ZCNCReportDocumento::AnadeElemento(const QString& elemento)
{
    NodoNCReport nodo{NodoNCReport::Elemento, elemento, {}, {}};
    // Counts up from 1 until the text of the definition has no such attribute: with datos1 taken,
    // it answers datos2. The blank in front keeps the end of a longer attribute name from
    // matching.
    const auto libre = [this](const QString& comienzo, const char* atributo) {
        for (int n = 1;; ++n) {
            const QString nombre = comienzo + QString::number(n);
            if (!m_xml.contains(QStringLiteral(" %1=\"%2\"").arg(QLatin1String(atributo), nombre).toUtf8()))
                return nombre;
        }
    };
    Camino padre = GetInforme();
    if (elemento == QLatin1String("data")) {
        // A new source hangs below the main one. The bare bar is a model whose table and process
        // are both empty, as ComponerIdModelo joins them.
        nodo.atributos = {{QStringLiteral("id"), libre(QStringLiteral("datos"), "id")},
                          {QStringLiteral("model"), QStringLiteral("|")},
                          {QStringLiteral("parent"), m_def->GetPrincipal()->id}};
    } else if (elemento == QLatin1String("total")) {
        nodo.atributos = {{QStringLiteral("name"), libre(QStringLiteral("TOTAL"), "name")}};
    } else if (elemento == QLatin1String("group")) {
        nodo.atributos = {{QStringLiteral("id"), libre(QStringLiteral("grupo"), "id")}};
        // The group will stand in the report at depth 1, hence the 2 for its bands.
        for (const char* banda : {"header", "footer"})
            InsertaNCReport(
                nodo,
                {NodoNCReport::Elemento, QLatin1String(banda), {{QStringLiteral("height"), QStringLiteral("10")}}, {}},
                2);
    } else {
        nodo.atributos = {{QStringLiteral("height"), QStringLiteral("10")}};
        padre = GetPadreDeBanda(elemento);
    }
    return Anade(padre, nodo);
}

ZCNCReportDocumento::Camino ZCNCReportDocumento::GetPadreDeBanda(const QString& elemento) const
{
    // Climbs from the leader: an item at {0, 5, 1, 1} in a group's header leads to the group at
    // {0, 5}. A band that the group cannot hold goes to the report.
    for (Camino c = GetLider(); !c.isEmpty(); c.removeLast()) {
        const NodoNCReport* en = GetNodo(c);
        if (en && en->texto == QLatin1String("group") && GetHijosNCReport(en->texto).contains(elemento))
            return c;
    }
    return GetInforme();
}

bool ZCNCReportDocumento::Elimina()
{
    QVector<Camino> caminos = m_seleccion;
    caminos.removeAll(GetInforme());
    // From the end, so that the others stay where they are.
    std::sort(caminos.begin(), caminos.end(), [](const Camino& a, const Camino& b) { return b < a; });
    if (caminos.isEmpty())
        return true;
    return Cambia(tr("Eliminar"), [&](NodoNCReport& documento, QVector<Camino>& seleccion) {
        // A longer path sorts behind its own beginning, so that an item is removed before the band
        // that holds it when both are selected.
        for (const Camino& camino : qAsConst(caminos))
            QuitaNCReport(documento, camino);
        seleccion = {GetInforme()};
    });
}

/// So that what stands there fits in.
static void AltoNCReport(NodoNCReport& banda, double alto, const QVector<int>& items)
{
    // The lowest edge counts: in a band of 10, an item at 8 with a height of 5 raises it to 13. A
    // band that is high enough keeps its attribute untouched.
    const double antes = alto;
    for (const int i : items)
        alto = qMax(alto, banda.hijos.at(i).GetAtributo(QStringLiteral("y")).toDouble() +
                              banda.hijos.at(i).GetAtributo(QStringLiteral("h")).toDouble());
    if (alto > antes)
        banda.SetAtributo(QStringLiteral("height"), MilimetrosNCReport(alto));
}

bool ZCNCReportDocumento::LlevaItems(const Camino& camino, const QPointF& cuanto)
{
    QVector<Camino> caminos = m_seleccion;
    std::sort(caminos.begin(), caminos.end());
    return Cambia(tr("Mover"), [&](NodoNCReport& documento, QVector<Camino>& seleccion) {
        // Copies go in before the originals come out. InsertaNCReport puts items behind all other
        // elements, so that the old positions still hold for the removal.
        NodoNCReport* banda = BajaNCReport(documento, camino);
        QVector<int> lugares;
        Camino lider;
        seleccion.clear();
        for (const Camino& item : qAsConst(caminos)) {
            // Read from the definition in force, which the copies already inserted do not disturb.
            // Each selected path must lead to an element.
            NodoNCReport nodo = *GetNodo(item);
            const QPair<QString, double> ejes[] = {{QStringLiteral("x"), cuanto.x()},
                                                   {QStringLiteral("y"), cuanto.y()}};
            for (const auto& eje : ejes)
                if (eje.second != 0)
                    nodo.SetAtributo(eje.first,
                                     MilimetrosNCReport(nodo.GetAtributo(eje.first).toDouble() + eje.second));
            lugares.append(InsertaNCReport(*banda, nodo, camino.size()));
            seleccion.append(camino + Camino{lugares.last()});
            if (item == GetLider())
                lider = seleccion.last();
        }
        seleccion.removeAll(lider);
        seleccion.append(lider);
        // Has to come before the removal, since `lugares` are positions with the originals still
        // in place.
        AltoNCReport(*banda, banda->GetAtributo(QStringLiteral("height")).toDouble(), lugares);
        std::reverse(caminos.begin(), caminos.end());
        for (const Camino& item : qAsConst(caminos))
            QuitaNCReport(documento, item);
    });
}

// The order of bands

/// The two that change places: the bands themselves, or their groups. Empty when they cannot.
static QPair<CaminoNCReport, CaminoNCReport> BandasQueCambian(const ZCNCReportDocumento* documento,
                                                              const CaminoNCReport& banda, const CaminoNCReport& lugar)
{
    const NodoNCReport* una = documento->GetNodo(banda);
    const NodoNCReport* otra = documento->GetNodo(lugar);
    const CaminoNCReport padre = banda.mid(0, banda.size() - 1);
    const CaminoNCReport otroPadre = lugar.mid(0, lugar.size() - 1);
    // Name and depth must agree, so that the header of a group does not change places with one of
    // the report.
    if (!una || !otra || banda == lugar || una->texto != otra->texto || banda.size() != lugar.size())
        return {};
    if (padre == otroPadre)
        return {banda, lugar};
    // Bands of different groups stand for their groups: {0, 5, 1} and {0, 7, 1} give {0, 5} and
    // {0, 7}.
    return {padre, otroPadre};
}

bool ZCNCReportDocumento::PuedeOrdenar(const Camino& banda, const Camino& lugar) const
{
    return !BandasQueCambian(this, banda, lugar).first.isEmpty();
}

bool ZCNCReportDocumento::OrdenaBanda(const Camino& banda, const Camino& lugar)
{
    const auto cambian = BandasQueCambian(this, banda, lugar);
    // What cannot be ordered leaves everything as it is and does not count as refused.
    if (cambian.first.isEmpty())
        return true;
    return Cambia(tr("Ordenar"), [&](NodoNCReport& documento, QVector<Camino>& seleccion) {
        const Camino& desde = cambian.first;
        const Camino& hasta = cambian.second;
        QVector<NodoNCReport>& hijos = BajaNCReport(documento, desde.mid(0, desde.size() - 1))->hijos;
        // Those between move up; comments and whatever else is there stay.
        const int paso = desde.last() < hasta.last() ? 1 : -1;
        // `libre` is where the moved one stands now. With details at 1, 3 and 5 and the first
        // going to 5, it changes places with 3 and then with 5: the second ends at 1, the third at
        // 3.
        int libre = desde.last();
        for (int i = libre; i != hasta.last();) {
            i += paso;
            if (hijos.at(i).tipo == NodoNCReport::Elemento && hijos.at(i).texto == hijos.at(libre).texto)
                std::swap(hijos[i], hijos[std::exchange(libre, i)]);
        }
        // When groups moved, the band's place within its own is added: {0, 5, 1} becomes {0, 7,
        // 1}. When the bands themselves moved, the rest is empty.
        seleccion = {hasta + banda.mid(hasta.size())};
    });
}

// Clipboard

static bool EsBandaNCReport(const QString& elemento)
{
    return BuscaAtributoNCReport(elemento, QStringLiteral("height")) &&
           GetHijosNCReport(QStringLiteral("report")).contains(elemento);
}

void ZCNCReportDocumento::Copia() const
{
    NodoNCReport copia{NodoNCReport::Elemento, QStringLiteral("items"), {}, {}};
    const QStringList items = GetHijosNCReport(QStringLiteral("detail"));
    QVector<Camino> caminos = m_seleccion;
    // In the order of the document, not of the clicks: Pega inserts in this order, and items are
    // painted in it.
    std::sort(caminos.begin(), caminos.end());
    for (const Camino& camino : qAsConst(caminos)) {
        const NodoNCReport* nodo = GetNodo(camino);
        if (nodo && (items.contains(nodo->texto) || EsBandaNCReport(nodo->texto)))
            copia.hijos.append(*nodo);
    }
    // The clipboard keeps what it had when nothing selected can be copied.
    if (copia.hijos.isEmpty())
        return;
    auto* datos = new QMimeData;
    // A format of its own, which PuedePegar looks for, so that plain text is not taken for items.
    // The clipboard becomes the owner of the object.
    datos->setData(QLatin1String(mimeNCReport), copia.GetXml());
    QGuiApplication::clipboard()->setMimeData(datos);
}

bool ZCNCReportDocumento::PuedePegar() const
{
    const QMimeData* datos = QGuiApplication::clipboard()->mimeData();
    return datos && datos->hasFormat(QLatin1String(mimeNCReport));
}

bool ZCNCReportDocumento::Pega()
{
    if (!PuedePegar())
        return true;
    NodoNCReport copia = NodoNCReport::De(QGuiApplication::clipboard()->mimeData()->data(QLatin1String(mimeNCReport)));
    const NodoNCReport* items = copia.GetInforme();
    if (!items)
        return true;
    // Bands take precedence over items: the first one found is added whole, and the pasting ends
    // there.
    for (const NodoNCReport& nodo : items->hijos)
        if (EsBandaNCReport(nodo.texto))
            return Anade(GetPadreDeBanda(nodo.texto), nodo);
    const QVector<Banda> bandas = GetBandas();
    if (bandas.isEmpty())
        return true;
    // Into the band that is selected, or whose item is.
    const Banda* en = &bandas.first();
    // A band matches when the leader's path begins with its own: {0, 3} for the item {0, 3, 1}.
    // Without a match the first band in printing order takes the items.
    for (const Banda& banda : bandas)
        if (GetLider().mid(0, banda.camino.size()) == banda.camino)
            en = &banda;
    return Cambia(tr("Pegar"), [&](NodoNCReport& documento, QVector<Camino>& seleccion) {
        NodoNCReport* banda = BajaNCReport(documento, en->camino);
        const QString x = QStringLiteral("x");
        const QString y = QStringLiteral("y");
        // Beside what stands in the same place.
        const auto ocupado = [&](const NodoNCReport& nodo) {
            // Looks at the band as it is at this moment, so that items pasted in the same run
            // count as well.
            return std::any_of(banda->hijos.cbegin(), banda->hijos.cend(), [&](const NodoNCReport& otro) {
                return otro.tipo == NodoNCReport::Elemento &&
                       otro.GetAtributo(x).toDouble() == nodo.GetAtributo(x).toDouble() &&
                       otro.GetAtributo(y).toDouble() == nodo.GetAtributo(y).toDouble();
            });
        };
        QVector<int> lugares;
        seleccion.clear();
        for (NodoNCReport nodo : items->hijos) {
            if (nodo.tipo != NodoNCReport::Elemento)
                continue;
            constexpr double paso = 2;
            constexpr int maximo = 1000;
            // Each try goes 2 mm to the right and down: with 10, 10 taken it becomes 12, 12, and
            // the next pasting 14, 14. After 1000 tries the item stays where it has come to.
            for (int n = 0; n < maximo && ocupado(nodo); ++n)
                for (const QString& eje : {x, y})
                    nodo.SetAtributo(eje, MilimetrosNCReport(nodo.GetAtributo(eje).toDouble() + paso));
            lugares.append(InsertaNCReport(*banda, nodo, en->camino.size()));
            seleccion.append(en->camino + Camino{lugares.last()});
        }
        // m_def is still the definition before the change, so that the band grows from its former
        // height.
        AltoNCReport(*banda, en->def->alto, lugares);
    });
}
