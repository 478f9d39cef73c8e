/*
 * Makes the SQL statements for stored tables and their indexes, describes in bytes what the keys
 * of an index depend on, and removes tables and indexes from the database. Records lie in a table
 * named r and its number, and the keys of an index in one named by a letter and its number. The
 * functions about formulas share one list, the condition followed by the parts, so what is read
 * and what is compared come from the same source.
 */
#include "server/TablaGuardada.h"

#include "core/formula/ResultadoFormula.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/values/Flujo.h"
#include "server/ZCBaseDatos.h"

#include <QDataStream>

/// To be raised whenever a condition or a formula comes to give another value: keys that depend on one are made anew at
/// the next start.
constexpr qint32 versionDeFormulas = 3;

/// The condition, and what each part gives.
static QVector<ZCFormula> GetFormulas(const ZCDisenoIndice& indice, const ZCDisenoTabla* diseno)
{
    QVector<ZCFormula> formulas{indice.condicion};
    for (const ZCDisenoParte& parte : indice.partes) {
        const ZCDisenoTabla::Campo* campo = diseno ? diseno->BuscaCampo(parte.campo) : nullptr;
        // A field that the layout knows is read by its present id, and the stored path serves when
        // there is no such field. A part without a path gives its own formula.
        const QString ruta = campo ? campo->id.GetTexto() : parte.ruta;
        formulas += ruta.isEmpty() ? parte.formula : ZCFormula(QLatin1Char('#') + ruta);
    }
    return formulas;
}

QVector<const ZCMapObjeto*> GetLeidos(const ZCDisenoIndice& indice, const ZCMapObjeto* tabla,
                                      const ZCDisenoTabla* diseno)
{
    QVector<const ZCMapObjeto*> leidos;
    for (const ZCFormula& formula : GetFormulas(indice, diseno))
        leidos += GetLeidos(tabla, formula.GetCompilada());
    return leidos;
}

QStringList GetFormulasLeidas(const ZCDisenoIndice& indice, const ZCMapObjeto* tabla, const ZCDisenoTabla* diseno)
{
    QStringList leidas;
    for (const ZCFormula& formula : GetFormulas(indice, diseno))
        leidas += GetFormulasLeidas(tabla, formula.GetCompilada());
    return leidas;
}

QByteArray DisenoGuardado(const ZCDisenoIndice& indice, const ZCMapObjeto* tabla, const ZCDisenoTabla* diseno)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // The bytes are compared with stored ones, so the format of the stream is fixed: another one
    // could make equal designs look different.
    s.setVersion(VersionFlujo);
    s << qint32(indice.tipo) << qint32(indice.longitud) << qint32(indice.alternativas) << qint32(indice.lugar)
      << indice.condicion.GetTexto() << indice.listaNegra << indice.resolucion.GetTexto() << indice.otraTabla;
    bool calcula = !indice.condicion.isEmpty();
    for (const ZCDisenoParte& parte : indice.partes) {
        const ZCDisenoTabla::Campo* campo = diseno ? diseno->BuscaCampo(parte.campo) : nullptr;
        calcula = calcula || !parte.formula.isEmpty() || (campo && campo->EsFormula());
        s << (campo ? campo->id.GetID() : QByteArray()) << (campo ? campo->formula.GetTexto() : QString()) << parte.ruta
          << parte.formula.GetTexto() << parte.directa << qint32(parte.tipo) << qint32(parte.longitud)
          << qint32(parte.decimales) << parte.signo;
    }
    // What a path leads to may be computed as well.
    const QStringList leidas = GetFormulasLeidas(indice, tabla, diseno);
    // The version goes in just where a formula takes part, so raising it leaves the keys of plain
    // fields as they are.
    if (calcula || !leidas.isEmpty())
        s << versionDeFormulas;
    if (!leidas.isEmpty())
        s << leidas;
    return bytes;
}

IndiceGuardado::IndiceGuardado(quint32 i, bool u, char letra) : id(i), unico(u)
{
    // With the letter k and the number 12, the mark # becomes k12. Keys and record numbers are not
    // put into the text but bound to the question marks.
    const auto sql = [i, letra](const char* texto) {
        return QString::fromLatin1(texto).replace('#', QLatin1Char(letra) + QString::number(i));
    };
    busca[clIgual] = sql("SELECT clave, n FROM # WHERE clave=?");
    busca[clMayor] = sql("SELECT clave, n FROM # WHERE clave>? ORDER BY clave LIMIT 1");
    busca[clMenor] = sql("SELECT clave, n FROM # WHERE clave<? ORDER BY clave DESC LIMIT 1");
    busca[clIgualOMayor] = sql("SELECT clave, n FROM # WHERE clave>=? ORDER BY clave LIMIT 1");
    busca[clIgualOMenor] = sql("SELECT clave, n FROM # WHERE clave<=? ORDER BY clave DESC LIMIT 1");
    busca[clPrimera] = sql("SELECT clave, n FROM # ORDER BY clave LIMIT 1");
    busca[clUltima] = sql("SELECT clave, n FROM # ORDER BY clave DESC LIMIT 1");
    recorre = sql("SELECT clave, n FROM # WHERE clave>=? AND clave<=? ORDER BY clave");
    // A key that is there already keeps its record, and the statement does not fail: a clash shows
    // only in that no row was added.
    inserta = sql("INSERT INTO # (clave, n) VALUES (?, ?) ON CONFLICT (clave) DO NOTHING");
    quita = sql("DELETE FROM # WHERE clave=? AND n=?");
    vacia = sql("DELETE FROM #");
}

TablaGuardada::TablaGuardada(quint32 i, quint32 deInstancia, const ZCMapObjeto* t)
    : id(i), instancia(deInstancia), tabla(t)
{
    const auto sql = [i](const char* texto) {
        return QString::fromLatin1(texto).replace('#', "r" + QString::number(i));
    };
    lee = sql("SELECT datos FROM # WHERE n=?");
    leeEntre = sql("SELECT n, datos FROM # WHERE n>=? AND n<=? ORDER BY n");
    recorre = sql("SELECT n, datos FROM # ORDER BY n");
    agrega = sql("INSERT INTO # (n, datos) VALUES (?, ?)");
    guarda = sql("UPDATE # SET datos=? WHERE n=?");
    borra = sql("DELETE FROM # WHERE n=?");
}

void TiraTablaBase(ZCConexion& conexion, char letra, quint32 id)
{
    conexion.Haz(QStringLiteral("DROP TABLE IF EXISTS %1%2").arg(QLatin1Char(letra)).arg(id));
}

void BorraIndicesGuardados(ZCConexion& conexion, quint32 tabla)
{
    // The rows in indices are the way to find the tables of keys, so those tables go first and the
    // rows after them.
    for (quint32 indice : LeeNumeros(conexion, QStringLiteral("SELECT id FROM indices WHERE tabla=?"), tabla))
        TiraTablaBase(conexion, 'k', indice);
    ZCConsulta(conexion, QStringLiteral("DELETE FROM indices WHERE tabla=?"), tabla);
}

quint32 CuentaFichas(ZCConexion& conexion, quint32 tabla)
{
    return LeeNumero(conexion, QStringLiteral("SELECT COUNT(*) FROM r%1").arg(tabla));
}

QByteArray LeeContenido(ZCConexion& conexion, quint32 tabla, const QString& clave)
{
    return LeeBytes(conexion, QStringLiteral("SELECT datos FROM contenidos WHERE tabla=? AND clave=?"), tabla, clave);
}

void BorraTablaGuardada(ZCConexion& conexion, quint32 tabla)
{
    BorraIndicesGuardados(conexion, tabla);
    TiraTablaBase(conexion, 'r', tabla);
    // The name of a table cannot be bound like a value, so it goes into the text; the names come
    // from this fixed list.
    for (const char* suyas : {"contenidos", "conservados", "aportes", "cambiadas", "leidas"})
        ZCConsulta(conexion, QStringLiteral("DELETE FROM %1 WHERE tabla=?").arg(QLatin1String(suyas)), tabla);
    ZCConsulta(conexion, QStringLiteral("DELETE FROM tablas WHERE id=?"), tabla);
}
