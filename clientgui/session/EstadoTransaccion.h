#pragma once

#include <QtGlobal>

/// What becomes of an invoice whose server dies: how the transaction stands in which somebody writes it.
///
/// |             | who says so                     | what he sees             | what comes next                    |
/// |-------------|---------------------------------|--------------------------|------------------------------------|
/// | Abierta     | the server has begun it         | his view                 | he accepts: Confirmando            |
/// | Confirmando | who has asked for its commit    | a wait                   | the answer: Cerrada or Perdida     |
/// | Dudosa      | nobody: that answer is missing  | "acepte otra vez"        | the server is asked: it is stored, |
/// |             |                                 |                          | or Deshecha                        |
/// | Perdida     | the server has undone it or     | why, if he has accepted  | what the server may have left of   |
/// |             | refused its commit, or a run    |                          | it is undone: Deshecha             |
/// |             | has failed in it                |                          |                                    |
/// | Deshecha    | the server knows nothing of it, | nothing, or the question | written again: Abierta, with a new |
/// |             | or its session has ended        | for his password         | number, or Rehusada                |
/// | Rehusada    | the server has refused some of  | why, and all that he has | he accepts again: the same         |
/// |             | what was written again          | typed                    |                                    |
/// | Cerrada     | the server has stored it, or    | what is stored           | nothing                            |
/// |             | somebody has given it up        |                          |                                    |
///
/// `DiarioTransaccion` keeps the state and what people have written; `TransaccionVista` does what comes next.
enum class EstadoTransaccion : quint8 { Abierta, Confirmando, Dudosa, Perdida, Deshecha, Rehusada, Cerrada };

/// What has become of a commit.
enum class Confirmacion : quint8 {
    Hecha,
    Rechazada,   ///< nothing of it is stored
    SinRespuesta ///< nobody knows, and the user has been told. Who accepts again stores nothing twice
};
