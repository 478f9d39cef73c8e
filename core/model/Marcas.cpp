/*
 * Keeps two identities for objects beside their names: a text mark, and a number handed out on
 * demand. Marks belong to the kinds in `marcados` and pass through TextoMarcas and PonMarcas as
 * lines of group, identifier and mark. Numbers live in one pair of maps, where an object and the
 * copies that stand for it can share one. GuardaMarcas and LeeMarcas carry both through a stream,
 * and rely on walking the parts in the same order.
 */
#include "core/model/Marcas.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

#include <QDataStream>
#include <QHash>
#include <QRandomGenerator>
#include <QSet>

#include <algorithm>

namespace {

/// What has a mark, with what stands before its identifier in a line, and its parts that have one, too.
struct Marcado
{
    EMITipoMapObjeto kind;
    const char* grupo;
    EMITipoMapObjeto parte = moNinguno;
    const char* grupoPartes = "";
};
constexpr Marcado marcados[] = {{moTabla, "tabla ", moCampo, "campo "},
                                {moTablaEstatica, "lista ", moTablaEstaticaItem, "item "},
                                {moVariable, "variable "},
                                {moProceso, "proceso "},
                                {moTitanGrid, "rejilla ", moTitanCol, "columna "},
                                {moMarco, "marco ", moDock, "dock "},
                                {moImpresoraLogica, "impresora "},
                                {moDispositivoSerie, "serie "}};

EMITipoMapObjeto ParteMarcada(EMITipoMapObjeto kind)
{
    for (const Marcado& marcado : marcados)
        if (marcado.kind == kind)
            return marcado.parte;
    return moNinguno;
}

/// What records are stored for. The rest is known outside by its first name.
bool EsDeRegistros(const ZCMapObjeto* objeto)
{
    const EMITipoMapObjeto kind = objeto->GetTipo();
    // A variable counts only when it has no parent object.
    return kind == moTabla || kind == moCampo || kind == moTablaEstaticaItem ||
           (kind == moVariable && !objeto->GetObjetoPadre());
}

/// Calls `f` for each object of a kind that people have made, with what stands before its identifier in a line.
template<class F>
void CadaMarcado(const ZCContenedorMapObjetos& contenedor, EMITipoMapObjeto kind, const QString& grupo, F f)
{
    if (const ZCSubcaja* subcaja = contenedor.GetSubcaja(kind))
        for (ZCMapObjeto* objeto : *subcaja)
            if (!objeto->EsObjetoAuto())
                f(objeto, grupo);
}

template<class F>
void CadaMarcado(const ZCMapCaja& caja, F f)
{
    for (const Marcado& marcado : marcados)
        CadaMarcado(caja, marcado.kind, QLatin1String(marcado.grupo), [&](ZCMapObjeto* objeto, const QString& grupo) {
            f(objeto, grupo);
            // For the table FURGONETAS this gives "campo FURGONETAS.", to which the identifier of
            // each field is added. The walk goes one level down: parts of parts are not visited.
            const QString partes = marcado.grupoPartes + objeto->GetIdentificador().GetTexto() + QLatin1Char('.');
            if (marcado.parte != moNinguno)
                CadaMarcado(*objeto, marcado.parte, partes, f);
        });
}

// Leaves an existing mark alone. A new one has 64 random bits in base 36, at most 13 digits, so at
// most 14 characters with the letter.
void AseguraMarca(ZCMapObjeto* objeto)
{
    // The letter before it makes it differ from all names, which are in capitals.
    if (objeto->GetMarca().isEmpty() && EsDeRegistros(objeto))
        objeto->SetMarca(QLatin1Char('m') + QString::number(QRandomGenerator::system()->generate64(), 36));
}

} // namespace

void AseguraMarcas(ZCMapObjeto* objeto)
{
    AseguraMarca(objeto);
    CadaMarcado(*objeto, ParteMarcada(objeto->GetTipo()), QString(),
                [](ZCMapObjeto* parte, const QString&) { AseguraMarca(parte); });
}

void AseguraMarcas(const ZCMapCaja& caja)
{
    CadaMarcado(caja, [](ZCMapObjeto* objeto, const QString&) { AseguraMarca(objeto); });
    // The marks just made are written out and read back, which also gives the name as a mark to
    // the objects still without one, and settles clashes within a group.
    PonMarcas(caja, TextoMarcas(caja));
}

QString MarcaONombre(const ZCMapObjeto* objeto)
{
    return objeto->GetMarca().isEmpty() ? objeto->GetIdentificador().GetTexto() : objeto->GetMarca();
}

QString MarcaCompleta(const ZCMapObjeto* objeto)
{
    const QString& marca = objeto->GetMarca();
    // A mark without small letters counts as a name. A name says too little outside its box, so it
    // gets the box before it: FURGONETAS in the box X becomes X@FURGONETAS. A generated mark
    // begins with a small m and stays as it is.
    const bool esNombre = marca == marca.toUpper();
    return esNombre && objeto->GetCaja() ? objeto->GetCaja()->GetIdentificador() + QLatin1Char('@') + marca : marca;
}

QPair<QString, QString> PrimerNombre(const ZCMapObjeto* objeto)
{
    const QString marca = MarcaONombre(objeto);
    // A mark may already say its box: X@FURGONETAS gives X and FURGONETAS. Otherwise the present
    // box is taken, or an empty text for an object in no box.
    const int caja = marca.indexOf(QLatin1Char('@'));
    return caja < 0 ? qMakePair(objeto->GetCaja() ? objeto->GetCaja()->GetIdentificador() : QString(), marca)
                    : qMakePair(marca.left(caja), marca.mid(caja + 1));
}

// Numbers

namespace {

struct Matriculas
{
    QHash<const ZCMapObjeto*, quint32> numeros; ///< also of copies that stand for an object outside of its box
    QHash<quint32, ZCMapObjeto*> objetos;       ///< in the boxes
    // The last number handed out. It is raised before use, so GetMatricula never hands out 0, and
    // 0 can mean "none" in the lookups.
    quint32 ultima = 0;
};

/// Objects may be deleted after everything else.
Matriculas& GetMatriculas()
{
    static auto* matriculas = new Matriculas;
    return *matriculas;
}

void PonMatricula(ZCMapObjeto* objeto, quint32 matricula)
{
    // Without this the old number would still lead to the object.
    OlvidaMatricula(objeto);
    GetMatriculas().numeros.insert(objeto, matricula);
    // Objects outside of a box share a number without becoming what GetMatriculado finds. Of
    // several in boxes, the last to get the number is found.
    if (objeto->GetCaja())
        GetMatriculas().objetos.insert(matricula, objeto);
}

/// Calls `f` for each part that people have made, the whole before its parts.
template<class F>
void CadaParte(const ZCContenedorMapObjetos& contenedor, F f)
{
    for (const EMITipoMapObjeto kind : contenedor.GetTiposSubcajas())
        CadaMarcado(contenedor, kind, QString(), [&f](ZCMapObjeto* parte, const QString&) {
            f(parte);
            CadaParte(*parte, f);
        });
}

/// The same with a key from the names on its way.
template<class F>
void CadaNombrado(const ZCContenedorMapObjetos& contenedor, const QByteArray& clave, const F& f)
{
    for (const EMITipoMapObjeto kind : contenedor.GetTiposSubcajas())
        for (ZCMapObjeto* objeto : *contenedor.GetSubcaja(kind)) {
            // The kind keeps apart objects of different kinds with the same identifier. Were the
            // kinds 3 and 4, a field would have the key ".3 FURGONETAS.4 CHOFER". Automatic
            // objects are visited here, too, unlike in CadaParte.
            const QByteArray suya = clave + '.' + QByteArray::number(kind) + ' ' + objeto->GetIdentificador().GetID();
            f(objeto, suya);
            CadaNombrado(*objeto, suya, f);
        }
}

} // namespace

quint32 GetMatricula(const ZCMapObjeto* objeto)
{
    if (const quint32 matricula = GetMatriculas().numeros.value(objeto))
        return matricula;
    PonMatricula(const_cast<ZCMapObjeto*>(objeto), ++GetMatriculas().ultima);
    return GetMatriculas().ultima;
}

ZCMapObjeto* GetMatriculado(quint32 matricula) { return GetMatriculas().objetos.value(matricula); }

void OlvidaMatricula(const ZCMapObjeto* objeto)
{
    Matriculas& todas = GetMatriculas();
    if (todas.ultima == 0) // so it stays where objects belong to several threads
        return;
    const quint32 matricula = todas.numeros.take(objeto);
    // A copy that goes must not remove the way from the number to the object in the box.
    if (todas.objetos.value(matricula) == objeto)
        todas.objetos.remove(matricula);
}

void PasaMatriculas(const ZCMapObjeto* de, ZCMapObjeto* a)
{
    // Gives `de` a number if it has none, then shares it. Parts are paired by kind and identifier;
    // automatic ones, and those without a counterpart in `a`, are skipped with all that they hold.
    PonMatricula(a, GetMatricula(de));
    for (const EMITipoMapObjeto kind : de->GetTiposSubcajas())
        for (const ZCMapObjeto* parte : *de->GetSubcaja(kind))
            if (ZCMapObjeto* suya = parte->EsObjetoAuto() ? nullptr : a->GetObjeto(kind, parte->GetIdentificador()))
                PasaMatriculas(parte, suya);
}

// Notes the numbers by the path of names, and the destructor gives them to whatever objects stand
// at the same paths by then. So numbers outlast a replacement of the objects in between, as long
// as the names stay.
ConservaMatriculas::ConservaMatriculas(const ZCMapCaja& caja) : m_caja(caja)
{
    const Matriculas& todas = GetMatriculas();
    if (todas.ultima != 0)
        CadaNombrado(caja, {}, [&](const ZCMapObjeto* objeto, const QByteArray& clave) {
            if (const quint32 matricula = todas.numeros.value(objeto))
                m_matriculas.insert(clave, matricula);
        });
}

ConservaMatriculas::~ConservaMatriculas()
{
    if (!m_matriculas.isEmpty())
        CadaNombrado(m_caja, {}, [&](ZCMapObjeto* objeto, const QByteArray& clave) {
            // 0 means that nothing was noted for this path; such an object is left as it is.
            if (const quint32 matricula = m_matriculas.value(clave))
                PonMatricula(objeto, matricula);
        });
}

// The order is the object's mark, the marks of its marked parts, its number, and the numbers of
// all parts that people have made. No names or counts are written, so LeeMarcas needs an object
// with the same parts in the same order. Objects without a number get one here.
void GuardaMarcas(QDataStream& s, const ZCMapObjeto* objeto)
{
    s << objeto->GetMarca();
    CadaMarcado(*objeto, ParteMarcada(objeto->GetTipo()), QString(),
                [&](ZCMapObjeto* parte, const QString&) { s << parte->GetMarca(); });
    s << GetMatricula(objeto);
    CadaParte(*objeto, [&s](const ZCMapObjeto* parte) { s << GetMatricula(parte); });
}

void LeeMarcas(QDataStream& s, ZCMapObjeto* objeto)
{
    const auto lee = [&](ZCMapObjeto* suyo, const QString&) {
        QString marca;
        s >> marca;
        suyo->SetMarca(marca);
    };
    lee(objeto, QString());
    CadaMarcado(*objeto, ParteMarcada(objeto->GetTipo()), QString(), lee);
    const auto leeMatricula = [&s](ZCMapObjeto* suyo) {
        quint32 matricula = 0;
        s >> matricula;
        PonMatricula(suyo, matricula);
    };
    leeMatricula(objeto);
    CadaParte(*objeto, leeMatricula);
}

// The file of a box: "campo FURGONETAS.CHOFER CONDUCTOR"

QByteArray TextoMarcas(const ZCMapCaja& caja)
{
    QString texto;
    CadaMarcado(caja, [&](const ZCMapObjeto* objeto, const QString& grupo) {
        const QString id = objeto->GetIdentificador().GetTexto();
        // A mark equal to the name needs no line, since PonMarcas falls back to the name where it
        // finds none.
        if (!objeto->GetMarca().isEmpty() && objeto->GetMarca() != id)
            texto += grupo + id + QLatin1Char(' ') + objeto->GetMarca() + QLatin1Char('\n');
    });
    return texto.toUtf8();
}

void PonMarcas(const ZCMapCaja& caja, const QByteArray& texto)
{
    QHash<QString, QString> lineas;         // by group and identifier
    QHash<QString, QSet<QString>> anotadas; // by group
    QHash<QString, QSet<QString>> repartidas;
    for (const QString& linea : QString::fromUtf8(texto).split(QLatin1Char('\n'), Qt::SkipEmptyParts)) {
        // "campo FURGONETAS.CHOFER CONDUCTOR" gives the key "campo FURGONETAS.CHOFER" and the mark
        // CONDUCTOR.
        const QString clave = linea.section(QLatin1Char(' '), 0, 1);
        const QString marca = linea.section(QLatin1Char(' '), 2).trimmed();
        if (marca.isEmpty())
            continue;
        lineas.insert(clave, marca);
        // Cuts the key back to the group as CadaMarcado builds it. In "campo FURGONETAS.CHOFER"
        // the blank is at 5 and the dot at 16, so 17 characters remain: "campo FURGONETAS.".
        // Without a dot the blank decides, and "tabla " remains.
        const int id = std::max(clave.indexOf(QLatin1Char(' ')), clave.lastIndexOf(QLatin1Char('.'))) + 1;
        anotadas[clave.left(id)].insert(marca);
    }
    CadaMarcado(caja, [&](ZCMapObjeto* objeto, const QString& grupo) {
        const QString id = objeto->GetIdentificador().GetTexto();
        QString marca = lineas.value(grupo + id);
        const bool soloNombre = marca.isEmpty();
        if (soloNombre)
            marca = id;
        // The name may be the mark of a brother that was called so before.
        QSet<QString>& dadas = repartidas[grupo];
        // A mark from a line gives way only to one already given in its group; a name also gives
        // way to those in the lines, whose owners may come later. If CHOFER has the mark
        // CONDUCTOR, a new field called CONDUCTOR gets CONDUCTOR'.
        while (dadas.contains(marca) || (soloNombre && anotadas.value(grupo).contains(marca)))
            marca += QLatin1Char('\'');
        dadas.insert(marca);
        objeto->SetMarca(marca);
    });
}
