/*
 * Compares what stored records say now with what they would say in the next version, without
 * writing anything. Comparacion picks from each table the fields that may differ, then reads its
 * records in two forms, the old one and the one that Siguientes converts them to, and lays both
 * readings of a field side by side. A difference is counted with an example in a Caso, or in
 * vuelven where a kept value takes the place of a computed one. The result goes by table number,
 * then by field, with the code of the old item added where lists are compared.
 */
#include "server/LecturasCambiadas.h"

#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFicha.h"
#include "server/CalculadosRelevados.h"
#include "server/CambiosDeRegistros.h"
#include "server/LoQueSeLee.h"
#include "server/ZCBaseDatos.h"

#include <QCoreApplication>

#include <optional>

namespace {

/// What a code stands for: an item of a fixed list, or a record.
struct Nombrado
{
    QString quien, nombre; ///< as in LoQueSeLee

    // One match is enough: a renamed item is still known by quien, and another one with the same
    // name reads the same. {"7.3", "Norte"} equals both {"7.3", "Sur"} and {"7.9", "Norte"},
    // though these two differ from each other, so this serves for comparing pairs and not for
    // grouping.
    bool operator==(const Nombrado& otro) const { return quien == otro.quien || nombre == otro.nombre; }
};
using Items = QMap<QString, Nombrado>;      ///< by code
using Fichas = QHash<QByteArray, Nombrado>; ///< by the key of their code

/// A field in one of the versions.
struct CampoLeido
{
    // Stays -1 where there is no place in the record to read from; Lee then gives an empty text.
    int lugar = -1;
    EMITipoCampo tipo{};
    int decimales = 0;
    Items items;
    const ZCMapObjeto* maestra = nullptr;
    // Belongs to Comparacion::m_fichas. Null where the master has no index of codes, and then the
    // bare code is what is read.
    const Fichas* fichas = nullptr;

    LoQueSeLee Lee(const ZCRegistro& registro) const
    {
        LoQueSeLee leido;
        if (lugar < 0) { // nothing, which is not 0
            leido.valor.ResetTo(ZCDato::Texto);
            return leido;
        }
        registro.GetCampo(lugar, leido.valor);
        leido.decimales = decimales;
        if (tipo == tcTiempo && registro.IsEmpty(lugar)) // it is read as 1970
            leido.valor.ResetTo(ZCDato::Tiempo);
        Nombrado nombrado;
        if (tipo == tcBooleano) {
            leido.siNo = true;
            nombrado.nombre = leido.valor.IsEmpty() ? QCoreApplication::translate("zserver", "No")
                                                    : QCoreApplication::translate("zserver", "Sí");
        } else if (fichas && !leido.valor.IsEmpty()) {
            // A code without a record gives an empty Nombrado, and by its empty quien Anota knows
            // that the record is missing.
            nombrado = fichas->value(ZCFicha::GetClaveDelMaestro(registro, lugar, ZCDisenoTabla::De(maestra)));
        } else if (!items.isEmpty()) {
            const QString codigo = TextoDeValor(leido.valor);
            leido.siNo = items.contains(QStringLiteral("0")) && items.contains(QStringLiteral("1")) &&
                         items.contains(codigo); // "1 4" is no yes, nor is nothing a no
            nombrado = items.value(codigo);
        }
        leido.quien = nombrado.quien;
        leido.nombre = nombrado.nombre;
        return leido;
    }
};

/// A table that the installed version does not have is read as it was stored.
ZCDisenoTabla::Puntero GetDisenoDeAntes(const ZCRelevo::Tabla& tabla)
{
    return tabla.vieja ? ZCDisenoTabla::De(tabla.vieja) : DisenoDeLectura(tabla.diseno);
}

/// Brings the records of a table to their new form.
class Siguientes
{
public:
    // Reads the kept values of the whole table into memory and files them under the next names of
    // their fields: if conservados maps A to B, what lay under A is found under B, and a name that
    // is not mapped stays. The table and the calculados are held by reference and must outlive the
    // object.
    Siguientes(ZCConexion& conexion, const ZCRelevo::Tabla& tabla, const CalculadosRelevados& calculados)
        : m_tabla(tabla), m_calculados(calculados), m_conversion(tabla.disenoAhora, tabla.nueva, tabla.pasan)
    {
        const QMap<zdir, ValoresConservados> todos = LeeConservados(conexion, tabla.id);
        for (auto suyos = todos.cbegin(); suyos != todos.cend(); ++suyos)
            for (auto suyo = suyos->cbegin(); suyo != suyos->cend(); ++suyo)
                m_conservados[suyos.key()].insert(tabla.conservados.value(suyo.key(), suyo.key()), *suyo);
    }

    QByteArray Get(zdir n, const QByteArray& bytes)
    {
        // A copy, so whatever Convierte does to it, GetConservados still gives Mira what was
        // stored.
        ValoresConservados conservados = GetConservados(n);
        return m_conversion.Convierte(bytes, conservados, GetComienzos(n));
    }
    ValoresConservados GetConservados(zdir n) const { return m_conservados.value(n); }
    Comienzos GetComienzos(zdir n) const { return m_calculados.Get(m_tabla.id, n); }

private:
    const ZCRelevo::Tabla& m_tabla;
    const CalculadosRelevados& m_calculados;
    ConversionRegistros m_conversion;
    QHash<zdir, ValoresConservados> m_conservados;
};

// Keeps references to its four arguments, so it must not outlive the call that makes it.
class Comparacion
{
public:
    Comparacion(ZCConexion& conexion, const ZCRelevo& relevo, const CalculadosRelevados& calculados,
                const std::function<void(int, const QString&)>& progreso)
        : m_conexion(conexion), m_relevo(relevo), m_calculados(calculados), m_progreso(progreso)
    {
    }

    LecturasCambiadas Haz()
    {
        LecturasCambiadas cambiadas;
        for (const ZCRelevo::Tabla& tabla : m_relevo.GetTablas()) {
            Avisa(tabla);
            // A table without a next form is not read, but it counts as seen, or the percentage
            // would fall behind.
            if (tabla.nueva)
                cambiadas.insert(tabla.id, Mira(tabla));
            ++m_vistas;
        }
        return cambiadas;
    }

private:
    /// What has to be known first: who makes a list of a text wants its codes to become items, and no name to be lost.
    /// Where a code has had a name, nobody wants it to get another one.
    enum Peso { cualquiera, conItem, sinNombre, conCodigo };
    struct Caso
    {
        quint32 registros = 0;
        QString ejemplo;
        Peso peso = cualquiera; ///< of the example
        QStringList codigos;    ///< that should mean something else, or have a record
    };
    struct Campo
    {
        QString nombre; ///< the next one
        CampoLeido antes, ahora;
        bool daCodigos = false;      ///< the formula of its "Traspaso de campo" is made for the new one
        bool vuelvenCodigos = false; ///< perhaps, of a table to which it does not link
        bool empieza = false;        ///< with what its transfer says, whatever people have read there
        CampoQuePasa pasa = {};
        QMap<QString, Caso> casos{}; ///< by the code whose item means something else; else there is only one
        quint32 vuelven = 0;
        QString aNada{}, aAlgo{}; ///< examples of these
    };

    // m_vistas counts finished tables: with four of them the third starts at 50, and 100 is not
    // reached from here.
    void Avisa(const ZCRelevo::Tabla& tabla) const
    {
        if (m_progreso)
            m_progreso(int(100 * m_vistas / m_relevo.GetTablas().size()),
                       tabla.nueva ? NombreVisible(tabla.nueva) : tabla.nombre);
    }

    QMap<QString, LecturaCambiada> Mira(const ZCRelevo::Tabla& tabla)
    {
        QVector<Campo> campos = GetCampos(tabla);
        // With no field in question the records need not be read at all.
        if (campos.isEmpty())
            return {};
        Siguientes siguientes(m_conexion, tabla, m_calculados);
        ZCRegistro antes(GetDisenoDeAntes(tabla)), ahora(tabla.nueva);
        // In the order of the numbers, so among examples of equal weight the one from the lowest
        // record stays.
        ZCConsulta filas(m_conexion, QStringLiteral("SELECT datos, n FROM r%1 ORDER BY n").arg(tabla.id));
        for (quint32 vistas = 1; filas.Siguiente(); ++vistas) {
            const zdir n = filas.Numero(1);
            antes.SetBuffer(filas.Bytes(0));
            ahora.SetBuffer(siguientes.Get(n, filas.Bytes(0)));
            const ValoresConservados conservados = siguientes.GetConservados(n);
            const Comienzos comienzos = siguientes.GetComienzos(n);
            for (Campo& campo : campos) {
                LoQueSeLee leia = campo.antes.Lee(antes), lee = campo.ahora.Lee(ahora);
                if (campo.antes.lugar < 0) {
                    const bool empieza = comienzos.traspasos.contains(campo.nombre);
                    if (!empieza && !comienzos.calculados.contains(campo.nombre)) // it comes back with its own
                        continue;
                    // Nothing was read from the old record, so what people have seen comes from
                    // comienzos: the computed value first, else the one of the transfer.
                    leia.valor =
                        comienzos.calculados.value(campo.nombre, comienzos.traspasos.value(campo.nombre).valor);
                    // Without a place in the old record there are no old decimals either. Those of
                    // the new field keep the two from differing by that alone.
                    leia.decimales = lee.decimales;
                    // Something kept under this name takes the place of the computed value. That
                    // is counted apart in vuelven, and the tests for a Caso are skipped.
                    if (conservados.contains(campo.nombre) && !empieza) {
                        AnotaVuelta(campo, leia, lee);
                        continue;
                    }
                    // leia has neither quien nor nombre here, so a code that the formula gives is
                    // compared with the bare new value. If they agree, the name that the code now
                    // has is no difference.
                    if (campo.daCodigos && SeLeeIgual(leia, {lee.valor}))
                        continue;
                }
                const ZCDato* entero = BuscaEntero(conservados, campo.nombre, leia.valor);
                // The types are compared first, so that == is asked only between values of the
                // same type.
                if (entero &&
                    (leia.valor.IsEmpty() ? entero->IsEmpty()
                                          : entero->GetTipo() == leia.valor.GetTipo() && *entero == leia.valor))
                    entero = nullptr; // it has all of it
                // Who had nothing there, or a part, may get back what he has written: a text may have been a code.
                const bool eraCodigo = entero && entero->GetTipo() == ZCDato::Texto;
                // If a text was cut to "Madri" while "Madrid" was kept, and the new field reads
                // "Madrid", the record has got its own back and no case is noted. A text is
                // compared without the names of the new field; other values are compared with the
                // full reading.
                const bool vuelve = entero && !campo.vuelvenCodigos &&
                                    SeLeeIgual({*entero, {}, {}, !eraCodigo}, eraCodigo ? LoQueSeLee{lee.valor} : lee);
                // campo.empieza holds for the whole field, whereas the search among the kept
                // values may find a start for this record alone.
                const bool empieza = campo.empieza || BuscaAnterior(conservados.value(campo.nombre), campo.pasa);
                // An empty field that gets a value is a change only where the record had more than
                // it showed, or where the field starts with something given. So "" that becomes
                // "0" passes in an ordinary record, while "5" that becomes "" is left to the other
                // two tests.
                const bool igual = (leia.valor.IsEmpty() && (lee.valor.IsEmpty() || (!entero && !empieza))) ||
                                   SeLeeIgual(leia, lee) || vuelve;
                if (!igual)
                    Anota(campo, leia, lee);
            }
            // The percentage moves only between tables, so within one this repeats the same
            // figure.
            if (vistas % 10000 == 0)
                Avisa(tabla);
        }
        QMap<QString, LecturaCambiada> cambiadas;
        for (const Campo& campo : qAsConst(campos)) {
            // Has to come before the cases: insert replaces a whole entry, and the case with the
            // empty key shares this one. The loop below therefore sets its two members through
            // operator[] and leaves the others.
            if (campo.vuelven)
                cambiadas.insert(campo.nombre, {0, {}, campo.vuelven, GetVuelta(campo)});
            for (auto caso = campo.casos.cbegin(); caso != campo.casos.cend(); ++caso) {
                LecturaCambiada& lectura = cambiadas[campo.nombre + caso.key()];
                lectura.registros = caso->registros;
                lectura.ejemplo = GetEjemplo(campo, *caso);
            }
        }
        return cambiadas;
    }

    static void Anota(Campo& campo, const LoQueSeLee& leia, const LoQueSeLee& lee)
    {
        constexpr int bastan = 10;
        // The code of another item, which no transfer has chosen, or of a record that is not there.
        const bool ayuda = !leia.valor.IsEmpty() && !lee.valor.IsEmpty() &&
                           (campo.ahora.fichas ? lee.quien.isEmpty() : !lee.quien.isEmpty() && !campo.empieza);
        const QString codigo = TextoDeValor(lee.valor);
        // Item 3 that was "Rojo" and is now "Azul" gives conCodigo, as does a link whose record is
        // missing. A plain text "3" that becomes item 3 gives conItem, and one for which the new
        // list has no item gives sinNombre.
        const Peso peso = !ayuda                                        ? lee.quien.isEmpty() ? sinNombre : cualquiera
                          : campo.ahora.fichas || !leia.quien.isEmpty() ? conCodigo
                                                                        : conItem;
        // Between two lists each old code gets a case of its own: if 3 and 5 both mean something
        // else now, they have separate counts and examples. Otherwise the empty key gathers the
        // whole field in one case.
        const bool esItem =
            !campo.empieza && !leia.nombre.isEmpty() && !campo.antes.items.isEmpty() && !campo.ahora.items.isEmpty();
        Caso& caso = campo.casos[esItem ? deItem + TextoDeValor(leia.valor) : QString()];
        // The order of Peso decides: a heavier example replaces a lighter one, and among equals
        // the first stays. Asking for registros lets the first record in even with cualquiera, the
        // weight that a new Caso already has.
        if (peso > caso.peso || !caso.registros) {
            caso.peso = peso;
            caso.ejemplo = GetDiferencia(leia, lee);
        }
        ++caso.registros;
        // Ten different codes are listed. The eleventh finds ten there and adds the ellipsis
        // instead, and with eleven entries the list is closed.
        if (ayuda && caso.codigos.size() <= bastan && !caso.codigos.contains(codigo))
            caso.codigos.append(caso.codigos.size() < bastan ? codigo : QStringLiteral("…"));
    }
    // Here leia is the value that was computed, and lee the kept one that replaces it. Two empty
    // values are no difference, whatever their types.
    static void AnotaVuelta(Campo& campo, const LoQueSeLee& leia, const LoQueSeLee& lee)
    {
        const bool nada = lee.valor.IsEmpty();
        if ((nada && leia.valor.IsEmpty()) || SeLeeIgual(leia, lee))
            return;
        ++campo.vuelven;
        // One example for each outcome, the first that is met, so that GetVuelta can put the one
        // that ends in nothing in front.
        QString& ejemplo = nada ? campo.aNada : campo.aAlgo;
        if (ejemplo.isEmpty())
            ejemplo = GetDiferencia(leia, lee);
    }
    /// Whoever wants to keep what is computed has to see first that something is left with nothing.
    static QString GetVuelta(const Campo& campo)
    {
        // section(…, 1) leaves out the first line of aAlgo, so only what follows it is added. The
        // newline is there even if aAlgo is empty.
        return (campo.aNada.isEmpty() ? campo.aAlgo : campo.aNada) + QLatin1Char('\n') +
               campo.aAlgo.section(QLatin1Char('\n'), 1);
    }
    static QString GetEjemplo(const Campo& campo, const Caso& caso)
    {
        // Codes go along only with an example that shows one; where a lost name weighed more, the
        // example stands alone. Otherwise the name of the master and the codes follow on lines of
        // their own, and for a list the line of the master stays empty, so that the codes keep
        // their place.
        if (caso.codigos.isEmpty() || caso.peso == sinNombre)
            return caso.ejemplo;
        return QStringList{caso.ejemplo, campo.ahora.fichas ? NombreVisible(campo.ahora.maestra) : QString(),
                           caso.codigos.join(QLatin1Char('\t'))}
            .join(QLatin1Char('\n'));
    }

    /// Those that may say something else.
    QVector<Campo> GetCampos(const ZCRelevo::Tabla& tabla)
    {
        QVector<Campo> campos;
        const ZCDisenoTabla::Puntero antes = GetDisenoDeAntes(tabla), ahora = ZCDisenoTabla::De(tabla.nueva);
        QSet<QString> conPasado;
        // diseno and disenoAhora run in parallel: position i is the same stored field, under its
        // old name in one and under the next name in the other.
        for (int i = 0; i < tabla.diseno.size(); ++i) {
            const CampoGuardado& guardado = tabla.disenoAhora.at(i);
            // Without an installed table, antes was made from this very design, so i is already
            // the place.
            const int suyo = tabla.vieja ? antes->PosicionCampo(ZCIdentificadorPrimario(tabla.diseno.at(i).nombre)) : i;
            const QString& nombre = guardado.nombre;
            const int nuevo = Aparcado::Es(nombre) ? -1 : ahora->PosicionCampo(ZCIdentificadorPrimario(nombre));
            const bool empieza = tabla.estrenan.contains(nombre);
            conPasado.insert(nombre);
            // The test of nuevo must stand first, since later ones ask for the field at that
            // place. A field for which none of them holds is left out. Without an installed table
            // no names are compared, and both sides are read as bare values.
            if (nuevo < 0 || empieza || tabla.pasan.contains(nombre) ||
                !guardado.MismaForma(GetGuardado(ahora->GetCampo(nuevo))) ||
                (tabla.vieja && !NombranLoMismo(::GetCampo(tabla.vieja, suyo), ::GetCampo(tabla.nueva, nuevo))))
                campos.append({nombre, GetCampoLeido(tabla.vieja, *antes, suyo, false),
                               GetCampoLeido(tabla.vieja ? tabla.nueva : nullptr, *ahora, nuevo, true), false,
                               VuelvenCodigos(tabla, nombre, nuevo), empieza, tabla.pasan.value(nombre)});
        }
        // Fields of the next version that no stored field leads to. They matter only if something
        // was computed or transferred for this table; those without a length are passed over.
        for (int i = 0; m_calculados.Hay(tabla.id) && i < ahora->NumeroCampos(); ++i) {
            const QString nombre = ahora->GetCampo(i).id.GetTexto();
            if (!ahora->GetCampo(i).longitud || conPasado.contains(nombre))
                continue;
            const bool empieza = tabla.estrenan.value(nombre).antes;
            const QString origen = m_calculados.GetOrigen(tabla.id, nombre);
            const int suyo = empieza ? -1 : antes->PosicionCampo(ZCIdentificadorPrimario(origen));
            // An old field without a length has nothing to read in the record. It gets place -1,
            // which makes Mira take the value from comienzos.
            const bool guardado = suyo >= 0 && antes->GetCampo(suyo).longitud;
            campos.append({nombre, GetCampoLeido(tabla.vieja, *antes, guardado ? suyo : -1, false),
                           GetCampoLeido(tabla.nueva, *ahora, i, true), origen.isEmpty() && !empieza, false, empieza});
        }
        return campos;
    }

    static bool VuelvenCodigos(const ZCRelevo::Tabla& tabla, const QString& nombre, int nuevo)
    {
        // Searches the map backwards, from the next name to the one that the values were kept
        // under. If that one has a class and the new field is no link to a master, Mira does not
        // excuse the returning value as the record's own.
        const Aparcado de(tabla.conservados.key(nombre));
        return nuevo >= 0 && !de.clase.isEmpty() && GetTipoCampoPuntero(::GetCampo(tabla.nueva, nuevo)) != cpMaestro;
    }

    /// Whether the codes of a field stand for the same things. A link of another solution that loses its table is told
    /// by GetCambiosDeVecinas.
    bool NombranLoMismo(const ZCMapObjeto* antes, const ZCMapObjeto* ahora) const
    {
        QList<ZCIdentificadorPrimario> padres, padresAhora; // a code below others begins with theirs
        GetIDCamposAscendientes(antes, padres);
        GetIDCamposAscendientes(ahora, padresAhora);
        // The lists are compared even if the field is the same object, as their items may have
        // changed. One more item makes the maps differ, but that only means that the records are
        // read: codes that keep their meaning give no case.
        return padres == padresAhora && GetTipoCampoPuntero(antes) == GetTipoCampoPuntero(ahora) &&
               (antes == ahora || m_relevo.ClaseCampo(antes, false) == m_relevo.ClaseCampo(ahora, true)) &&
               GetItems(antes, false) == GetItems(ahora, true);
    }

    CampoLeido GetCampoLeido(const ZCMapObjeto* tabla, const ZCDisenoTabla& diseno, int lugar, bool ahora)
    {
        CampoLeido lectura;
        lectura.lugar = lugar;
        if (lugar < 0)
            return lectura;
        lectura.tipo = diseno.GetCampo(lugar).tipo;
        lectura.decimales = diseno.GetCampo(lugar).decimales;
        const ZCMapObjeto* campo = tabla ? ::GetCampo(tabla, lugar) : nullptr;
        // Without the definition of the field, type and decimals are known but no names, so codes
        // are compared as they are.
        if (!campo)
            return lectura;
        lectura.items = GetItems(campo, ahora);
        if (GetTipoCampoPuntero(campo) == cpMaestro)
            lectura.maestra = m_relevo.BuscaObjeto(moTabla, GetIDTablaEnlazada(campo), ahora);
        // GetFichas makes its keys with the index of codes and does not check that there is one,
        // so this test has to come first.
        if (lectura.maestra && ZCDisenoTabla::De(lectura.maestra)->GetIndiceCodigo() >= 0)
            lectura.fichas = &GetFichas(lectura.maestra, ahora);
        return lectura;
    }

    /// Nothing where that is no fixed list.
    Items GetItems(const ZCMapObjeto* campo, bool ahora) const
    {
        Items items;
        if (GetTipoCampoPuntero(campo) != cpEstatica)
            return items;
        const ZCMapObjeto* lista = m_relevo.BuscaObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo), ahora);
        if (!lista)
            return items;
        for (const ZCMapObjeto* item : GetSubObjetos(lista, moTablaEstaticaItem)) {
            // An old item is marked by its code, which other lists have, too.
            const QString codigo = item->GetIdentificador().GetTexto();
            const bool suya = !item->GetMarca().isEmpty() && item->GetMarca() != codigo;
            // An item without a mark of its own is known by list and code: 3 in a list L is "L.3",
            // and the same code in another list is somebody else unless the names match.
            items.insert(codigo, {suya ? item->GetMarca() : lista->GetFullID().GetTexto() + QLatin1Char('.') + codigo,
                                  NombreVisible(item)});
        }
        return items;
    }

    const Fichas& GetFichas(const ZCMapObjeto* maestra, bool ahora)
    {
        // If both versions share the table object, one reading serves for both, whatever ahora
        // says.
        const auto hay = m_fichas.find(maestra);
        if (hay != m_fichas.end())
            return hay->second;
        // References into a std::map hold while other entries are added. The pointers in
        // CampoLeido rely on that, as more masters are read after them.
        Fichas& fichas = m_fichas[maestra];
        const auto& tablas = m_relevo.GetTablas();
        const auto suya = std::find_if(tablas.begin(), tablas.end(), [&](const ZCRelevo::Tabla& tabla) {
            return (ahora ? tabla.nueva : tabla.vieja) == maestra;
        });
        if (suya == tablas.end()) // nobody has written in it yet
            return fichas;
        std::optional<Siguientes> siguientes;
        // Stored bytes are in the old form, so they are converted only for a new table that is not
        // the old one as well.
        if (ahora && suya->nueva != suya->vieja)
            siguientes.emplace(m_conexion, *suya, m_calculados);
        ZCRegistro registro(maestra);
        const int k = registro.GetDiseno().GetIndiceCodigo();
        ZCConsulta filas(m_conexion, QStringLiteral("SELECT datos, n FROM r%1").arg(suya->id));
        while (filas.Siguiente()) {
            const zdir n = filas.Numero(1);
            QString nombre;
            registro.SetBuffer(siguientes ? siguientes->Get(n, filas.Bytes(0)) : filas.Bytes(0));
            registro.GetCampoNombre(nombre);
            // quien is made of table and record number, which do not depend on the version: record
            // 12 of table 7 is "7.12" on both sides, even if its code or name has changed. A
            // record without a key is left out, and links to it find nobody.
            if (registro.CalcularClaves(k))
                fichas.insert(registro.GetKeydirArray(k)->GetClave(0),
                              {QStringLiteral("%1.%2").arg(suya->id).arg(n), nombre});
        }
        return fichas;
    }

    ZCConexion& m_conexion;
    const ZCRelevo& m_relevo;
    const CalculadosRelevados& m_calculados;
    const std::function<void(int, const QString&)>& m_progreso;
    std::map<const ZCMapObjeto*, Fichas> m_fichas; ///< by the table of either version
    size_t m_vistas = 0;
};

} // namespace

// progreso may be empty; otherwise it gets a percentage and the name of a table. Errors are not
// caught here, so one unreadable record ends the whole comparison.
LecturasCambiadas GetLecturasCambiadas(ZCConexion& conexion, const ZCRelevo& relevo,
                                       const CalculadosRelevados& calculados,
                                       const std::function<void(int, const QString&)>& progreso)
{
    return Comparacion(conexion, relevo, calculados, progreso).Haz();
}
