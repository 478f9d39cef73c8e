/*
 * Writes the sentence that names who uses some objects, with at most five names. It gathers the
 * users that the store knows and the scripts that say the name, and returns an empty string when
 * there are none.
 */
#include "devgui/editors/FraseUsuarios.h"

#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QElapsedTimer>
#include <QObject>

#include <algorithm>

QString FraseUsuarios(const QList<ZCMapObjeto*>& objetos)
{
    // True for a user that is one of the objects or lies below one: it belongs to the group itself
    // and is not named.
    const auto seVa = [&objetos](const ZCMapObjeto* usuario) {
        return std::any_of(objetos.begin(), objetos.end(), [usuario](const ZCMapObjeto* objeto) {
            return usuario == objeto || usuario->EsDescendienteDe(objeto);
        });
    };
    QStringList nombres;
    QElapsedTimer reloj;
    reloj.start();
    bool todos = true;
    for (const ZCMapObjeto* objeto : objetos) {
        todos = reloj.elapsed() < 1000; // each question walks all boxes: what is known by then has to do
        if (!todos)
            break;
        QList<ZCIdentificadorTotalConUsos> usuarios;
        if (objeto->GetObjetoPadre())
            GetEstibador()->GetObjetosQueLoUsan(objeto, usuarios);
        else // also those that work on a table
            GetEstibador()->GetObjetosQueLoUsan(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()), usuarios);
        for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
            for (const ZCInspectorUsoItem& uso : usuario.usos) {
                if (!uso.objeto || uso.objeto->EsObjetoAuto() || seVa(uso.objeto))
                    continue;
                // Within its own table a field is used by an index, not by the table.
                const ZCMapObjeto* quien = uso.objeto;
                // Climbs to the ancestor that is a sibling of the object, or else to the main
                // object. For a main object the user's own main object is named.
                while (quien->GetObjetoPadre() && quien->GetObjetoPadre() != objeto->GetObjetoPadre())
                    quien = quien->GetObjetoPadre();
                nombres.append(quien->GetIdentificador().GetTexto());
            }
        const ZCMapObjeto* padre = objeto->GetObjetoPadre();
        QStringList otros = padre ? GetOtrosConNombre(objeto, objeto->GetIdentificador()) : QStringList();
        // The own parent is no other place with that name. Scripts are searched only when no other
        // is left.
        if (padre)
            otros.removeAll(padre->GetIdentificador().GetTexto());
        if (otros.isEmpty()) // else a script may mean the field of another table
            nombres += GetScriptsQueDicen(GetNombresEnScripts(objeto, objeto->GetIdentificador()));
    }
    nombres.removeDuplicates();
    if (nombres.isEmpty())
        return {};
    constexpr int Nombrados = 5;
    // Seven names give the first five and dots; two names with all objects asked give a full stop.
    const bool faltan = !todos || nombres.size() > Nombrados;
    return QLatin1Char('\n') + QObject::tr("Lo usan: %1").arg(nombres.mid(0, Nombrados).join(QLatin1String(", "))) +
           (faltan ? QStringLiteral("...") : QStringLiteral("."));
}
