#pragma once

#include <QPair>
#include <QVector>

#include <array>
#include <functional>
#include <vector>

/// What the random cases of triggers, totals and codes are about: groups have parts, whose code is made of the group's
/// and their own; parts have lines, and lines have notes. Each adds up in its master, and says its day there; a note
/// also adds to the group that it names by a key.
namespace AlAzar {

enum Tabla { Grupos, Partes, Lineas, Notas, NumeroTablas };
/// All are numbers. Those behind `Quiere` are what people want a trigger to write.
enum Campo { ID, NAME, CLAVE, G, E, A, B, F, D, S, N, U, K, T, QuiereID, QuiereClave, QuiereE, QuiereB, NumeroCampos };
using Valores = QVector<QPair<Campo, qint64>>;
/// Where each names its master.
constexpr Campo enlaces[] = {NumeroCampos, G, E, E};

/// One thing that the triggers of a table do at a moment.
struct Regla
{
    int accion, tabla, momento;
    bool operator==(const Regla& o) const { return accion == o.accion && tabla == o.tabla && momento == o.momento; }
};

/// `Abierto`: triggers without end, or any of many codes will do. Nobody says what has to come out.
enum Error { Ninguno, Repetida, Usada, Rechazada, Abierto };

/// What a change has led to, as bits behind those of the triggers that have run in it.
enum Hecho {
    altaSuelta = 9,
    altaEnSuPadre,
    codigoPuesto,
    codigoQueSeQueda, ///< of who moves to another parent
    sumaEnMaestro,
    sumaPorClave,
    ultimaPalabra, ///< the last one says what the master has
    siguenAlCodigo,
    claveRepetida, ///< refused
    estaEnUso,     ///< refused
    NumeroHechos
};

struct Ficha
{
    int tabla = 0;
    bool hay = true; ///< it is stored
    std::array<qint64, NumeroCampos> v{};
    int a[2] = {-1, -1}; ///< whom G and E lead to, whatever code that one has
    int enCurso = 0;     ///< writes of it that have not ended yet
    bool seVa = false;   ///< one of them deletes it
    struct Dicho         ///< what a master knows of it, and by which codes it has named that one
    {
        int a = -1;
        qint64 valor = 0, dia = 0, g = 0, e = 0;
    } dicho[2]; ///< the master, and whom K names
};

/// One change that somebody makes.
struct Cambio
{
    enum Que { Alta, Modificacion, Baja } que = Modificacion;
    int tabla = 0, n = -1; ///< which one
    Valores valores;
};

/// What has to come out, worked out with records that know each other by their place here, and not by their codes.
class Modelo
{
public:
    explicit Modelo(const QVector<Regla>& reglas) : m_reglas(reglas) {}

    std::vector<Ficha> f;
    uint hechos = 0; ///< by the last change

    Error Haz(const Cambio&);
    // Each does all of it, or nothing.
    Error Alta(const Ficha&);
    Error Modifica(int n, const Valores&);
    Error Baja(int n);

    /// With the codes of its masters and with its totals.
    Ficha Guardada(int n) const;
    qint64 Codigo(int n, Campo) const;
    /// -1 for none, as in all that looks for one.
    int BuscaMaestro(const Ficha& r) const
    {
        return r.tabla == Grupos ? -1 : Busca(r.tabla - 1, r.v[enlaces[r.tabla]], r.v[G]);
    }
    /// They name the code that is stored until it is another one.
    QVector<int> GetDetalles(const Ficha&) const;

private:
    int BuscaPorClave(qint64 clave) const;
    int Busca(int tabla, qint64 codigo, qint64 grupo = 0, int menos = -1) const;
    int GetMaestro(int n, int suma = 0) const;
    qint64 GetTotal(int n, Campo) const;
    /// Those of a table that name the code that the record has at the moment, in the order of their index.
    QVector<int> Nombran(const Ficha&, int tabla) const;
    /// Also in another one's code.
    QVector<int> Nombran(const Ficha&) const;
    void Enlaza(int n);
    bool EsAutomatica(int tabla) const;
    Error PonCodigo(int n, Ficha&) const;

    void Anota(int hecho) { hechos |= 1u << hecho; }
    Error Entera(int n, const std::function<Error()>& hace);
    Error Guarda(int n, const Ficha& antes, Ficha ahora);
    void Adopta(int cambiada, bool nueva);
    Ficha::Dicho GetAporte(int n, int suma) const;
    Error Avisa(int n);
    Error Dispara(int n, int momento, Ficha&);
    Error Sigue(int n, int interno, const QVector<int>& siguen = {});

    const QVector<Regla>& m_reglas;
    int m_nivel = 0;           ///< of writes, one inside the other
    bool m_otroCodigo = false; ///< others go with it, and may have come to new details
};

} // namespace AlAzar
